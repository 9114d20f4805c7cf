import { firstOf, maybe, read } from '@/utils/connection/blanks'
import type { ResponseRecord } from '@/utils/connection/messages'
import { proofIn } from '@/utils/connection/records'
import { offerIn, openForm } from '../forms'
import { subject } from '../subjects'
import type { AadhaarLinks } from './aadhaarReplies'
import { blockOffer, blockPreview, type BlockOffer } from './creditCardReplies'

const blockFields = () => ({
  /** The index of the card. */
  blockCreditCardNumber: '',
  remarks: '',
  creditCardList: [] as BlockOffer['creditCardList'],
})

const values = () => ({
  blockCreditCardModel: {
    ...blockFields(),
    previewResponse: read(blockPreview, undefined),
    /** For a bank's own workflow: the proof that the answer to the form asks for, and a password that this empties. */
    auth: '',
    transactionPassword: '',
    /** The customer comes back to the form, which then keeps what it has. */
    isBack: false,
    /** The customer id for which a certificate is asked. */
    selectedCustID: '',
    /** The accounts that can be linked to an Aadhaar number, the chosen one's number, and the links that are there. */
    accountIDList1: [] as AadhaarLinks['account'],
    selectedAccountID: '',
    adhrList: [] as AadhaarLinks['aadharList'],

    initBlockCreditCard(records?: ResponseRecord[]): void {
      openForm(this, offerIn(records, blockOffer), ({ creditCardList }) =>
        Object.assign(this, blockFields(), { creditCardList }),
      )
    },

    resetBlockCreditCardModel(): void {
      Object.assign(this, blockFields())
    },
  },
})

/** Blocks a credit card. Other requests keep some of their fields beside it. */
export class CreditCardRequests extends subject({ values }) {
  initBlockCreditCardConfirm(records?: ResponseRecord[]): void {
    const preview = firstOf(records, maybe(blockPreview))
    const { blockCreditCardModel: model } = this
    model.transactionPassword = ''
    if (preview) Object.assign(model, { previewResponse: preview, auth: proofIn(records) })
  }
}
