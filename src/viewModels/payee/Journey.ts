import { subject } from '../subjects'

const values = () => ({
  isEditBeneficiaryMode: false,
  isDeleteBeneficiaryMode: false,
  /** The page that opens next keeps what it had. */
  isUserNavigatingBack: false,
  isIFSCSearchInProgress: false,

  isEditBillerMode: false,
  isDeleteBillerMode: false,

  /** The payment that is under way was started from a payee, who can't be changed there. */
  MakePayment: false,
  isToAccountEditable: false,
  DetailsPageOnMakePayment: false,
  billerDetailsPageOnMakePayment: false,
})

/** What the customer is doing with a payee: adding, changing, deleting or paying. */
export class Journey extends subject({ values }) {
  /** No payee is being changed, deleted or paid any more. */
  endJourney(): void {
    this.clearModes()
    this.MakePayment = this.DetailsPageOnMakePayment = this.billerDetailsPageOnMakePayment = false
  }

  protected clearModes(): void {
    this.isEditBeneficiaryMode = this.isDeleteBeneficiaryMode = false
    this.isEditBillerMode = this.isDeleteBillerMode = false
    this.isIFSCSearchInProgress = this.isToAccountEditable = false
  }
}
