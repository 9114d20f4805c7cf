import { ViewModel, type ViewModelContext } from '../ViewModel'

const startModel = ({ root }: ViewModelContext) => ({
  /** Of the ways to an image, the customer chose "View a cheque", and not the state of their cheques. */
  fromViewCheque: false,
  /** The image was opened from a transaction of an account. The dashboard keeps that, and is there first. */
  get fromDashboard(): boolean {
    return root.dashboard.isChequeShown
  },
  set fromDashboard(isFrom) {
    root.dashboard.isChequeShown = isFrom
  },
})

export class ViewCheque extends ViewModel {
  model: ReturnType<typeof startModel> = startModel(this.context)

  resetModel(): void {
    this.model.fromDashboard = false
    this.context.root.cm.statusInquiry.model.isStopChequeFlow = false
  }
}
