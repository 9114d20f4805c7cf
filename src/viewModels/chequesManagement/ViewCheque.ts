import { toldApart } from '@/utils/accounts/ownAccounts'
import { firstOf, maybe, needed, type Read } from '@/utils/connection/blanks'
import type { ResponseRecord } from '@/utils/connection/messages'
import { tellWithoutAccounts } from '../forms'
import { ViewModel, type ViewModelContext } from '../ViewModel'

const imageOffer = { accountList: needed([{ accountNumber: '', accountNumberValue: needed('') }]) }
export type ImageOffer = Read<typeof imageOffer>

const chequeImage = {
  accountId: '',
  chequeNumber: '',
  chequeStatus: '',
  /** The address of the picture. */
  chequeFrontImage: maybe(''),
}
export type ChequeImage = Read<typeof chequeImage>

const nothingSought = () => ({
  viewChequeInitResponse: undefined as ImageOffer | undefined,
  accountList: [] as ImageOffer['accountList'],
  selectedAccountNumber: '',
  chequeNumber: '' as string | number,
  chequeFrontImageURL: '',
  viewChequeImageResponse: undefined as ChequeImage | undefined,
})

const startModel = ({ root }: ViewModelContext) => ({
  ...nothingSought(),
  /** Of the ways to an image, the customer chose "View a cheque", and not the state of their cheques. */
  fromViewCheque: false,
  /** The image was opened from a transaction of an account. The dashboard keeps that, and is there first. */
  get fromDashboard(): boolean {
    return root.dashboard.isChequeShown
  },
  set fromDashboard(isFrom) {
    root.dashboard.isChequeShown = isFrom
  },

  /** @forBanks */
  getChequeNumber(): string {
    return String(this.chequeNumber)
  },
})

/** Images of cheques that were presented. */
export class ViewCheque extends ViewModel {
  model: ReturnType<typeof startModel> = startModel(this.context)

  private get inquiry() {
    return this.context.root.cm.statusInquiry.model
  }

  resetModel(): void {
    Object.assign(this.model, nothingSought(), { fromDashboard: false })
    this.inquiry.isStopChequeFlow = false
  }

  /** A reply without accounts leads back to the search as it was. */
  parseViewChequeInitResponse(records?: ResponseRecord[]): void {
    const { model, inquiry } = this
    const offer = firstOf(records, maybe(imageOffer))
    if (offer) tellWithoutAccounts(this.context, offer.accountList)
    model.viewChequeInitResponse = offer ?? model.viewChequeInitResponse
    model.accountList = toldApart(
      model.viewChequeInitResponse?.accountList ?? [],
      'accountNumber',
      'accountNumberValue',
    )
    if (model.chequeNumber !== '') model.chequeNumber = Number(model.chequeNumber)
    if (!inquiry.isStopChequeFlow) return
    model.chequeNumber = Number.parseInt(inquiry.stopChequeNumber, 10)
    model.selectedAccountNumber = inquiry.selectedAccountList
    inquiry.isStopChequeFlow = false
  }

  /** Nothing of the cheque before stays, also when this reply lacks it. */
  showImage(records?: ResponseRecord[]): void {
    Object.assign(this.model, { viewChequeImageResponse: undefined, chequeFrontImageURL: '' })
    this.inquiry.isStopChequeFlow = false
    this.parseViewChequeImageResponse(records)
  }

  parseViewChequeImageResponse(records?: ResponseRecord[]): void {
    const image = firstOf(records, chequeImage)
    if (image.chequeFrontImage === undefined) return
    this.model.viewChequeImageResponse = image
    this.model.chequeNumber = image.chequeNumber
    this.model.chequeFrontImageURL = image.chequeFrontImage
  }

  /** Back to the account, or to the cheques. */
  getChequeViewBackEvent(): string {
    if (!this.model.fromDashboard) return 'onCancelClick'
    this.model.fromDashboard = false
    return 'onDashboardCancelClick'
  }

  /** Back to the search, or to the cheque book. */
  getChequeBackArrowEvent(): string {
    return this.model.fromViewCheque ? 'onViewChequeBackClick' : 'onChequeEnquireBack'
  }
}
