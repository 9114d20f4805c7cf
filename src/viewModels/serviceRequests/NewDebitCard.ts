import { firstOf, maybe, read, withKnown } from '@/utils/connection/blanks'
import type { ResponseRecord } from '@/utils/connection/messages'
import { proofIn } from '@/utils/connection/records'
import { offerIn, openForm } from '../forms'
import { later, subject } from '../subjects'
import { cardTypeDetails, newCardOffer, newCardRequest, type NewCardOffer } from './newDebitCardReplies'
import { isOnline, RequestFields } from './RequestFields'

const blank = () => ({
  accountNumber: '',
  /** The name of the chosen type. */
  cardType: '',
  /** What is sent: the index of the chosen type, or of one that the customer only looks at. Its name at first. */
  cardSelected: '',
  nameOnCard: '',
  /** The index of the type whose details are asked for, chosen or not. */
  cardDetailForCard: '',
  details: read(cardTypeDetails, undefined),
  confirmResponse: read(newCardRequest, undefined),
  successResponse: read(newCardRequest, undefined),
  /** The bank's host carries it out, not an officer. */
  isOnline: later<boolean>(),
  /** For a bank's own workflow: the proof that the answer to the form asks for, and a password that this empties. */
  auth: '',
  transactionPwD: '',
  /** The customer comes back to the form, which then keeps what it has. */
  isBack: false,
})

const values = () => ({
  applyNewDCResponse: {
    accountDetailList: [] as NewCardOffer['accountDetailsList'],
    cardTypeList: [] as NewCardOffer['cardTypeList'],
  },
  applyNewDCModel: {
    ...blank(),
    /** For a bank's own workflow: how many types there are. */
    cardTypesNumber: 0,
    resetapplyNewDCModel(): void {
      Object.assign(this, blank())
    },
  },
})

/** Applies for a further debit card. */
export class NewDebitCard extends subject({ values, uses: [RequestFields] }) {
  initApplyNewDCPage(records?: ResponseRecord[]): void {
    const { applyNewDCModel: model } = this
    openForm(
      model,
      offerIn(records, newCardOffer),
      ({ accountDetailsList: accountDetailList, cardTypeList }) => {
        model.resetapplyNewDCModel()
        this.applyNewDCResponse = { accountDetailList, cardTypeList }
        model.cardTypesNumber = cardTypeList.length
      },
    )
    this.leaveWithoutAccounts(this.applyNewDCResponse.accountDetailList, 'onServiceReqCloseClick')
  }

  /** The customer has left the form and what follows it. */
  forgetNewDC(): void {
    this.applyNewDCModel.resetapplyNewDCModel()
    this.applyNewDCResponse = { accountDetailList: [], cardTypeList: [] }
  }

  checkCardPreference(cardType: string): void {
    Object.assign(this.applyNewDCModel, { cardType, cardSelected: cardType })
  }

  /** Before the details of the type in `cardSelected` are asked for. */
  clickDetails(): void {
    const { applyNewDCModel: model } = this
    model.cardDetailForCard = model.cardSelected
    model.details = read(cardTypeDetails, undefined)
  }

  /** The number of the chosen account, which goes with its index: another has that as soon as the list has changed. */
  get newCardAccount(): string {
    const { accountNumber: index } = this.applyNewDCModel
    const account = this.applyNewDCResponse.accountDetailList.find(one => one.accountIndex === index)
    return account?.accountNumber ?? ''
  }

  /** Makes the type in `cardSelected` ready to be sent. */
  indexOfCardType(): void {
    const { applyNewDCModel: model } = this
    const type = this.applyNewDCResponse.cardTypeList.find(({ cardType }) => cardType === model.cardSelected)
    if (type) model.cardSelected = type.cardTypeIndex
  }

  initApplyNewDCDetails(records?: ResponseRecord[]): void {
    const { applyNewDCModel: model } = this
    model.details = firstOf(records, maybe(cardTypeDetails)) ?? model.details
  }

  initApplyNewDCConfirm(records?: ResponseRecord[]): void {
    const request = firstOf(records, maybe(newCardRequest))
    const { applyNewDCModel: model } = this
    model.transactionPwD = ''
    if (!request) return
    model.confirmResponse = request
    model.auth = proofIn(records)
    model.isOnline = isOnline(request.requestMode, model.isOnline)
  }

  initApplyNewDCSuccess(records?: ResponseRecord[]): void {
    const { applyNewDCModel: model } = this
    model.successResponse = withKnown(firstOf(records, newCardRequest), model.confirmResponse)
  }
}
