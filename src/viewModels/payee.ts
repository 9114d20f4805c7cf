import { checkName, noNameCheck, type NameQuestion } from './payee/nameCheck'
import { withValues } from './ViewModel'

export interface BeneficiaryDetails {
  beneficiaryId?: string
  beneficaryNickName?: string
  beneficaryAccountNo?: string
  notificationChannel1?: string
  notificationAddress1?: string
  notificationChannel2?: string
  notificationAddress2?: string
}

export class Payee extends withValues(noNameCheck) {
  /** The payment that is under way was started from a payee, who can't be changed there. */
  MakePayment = false
  isToAccountEditable = false
  DetailsPageOnMakePayment = false
  isUserNavigatingBack = false
  beneficiaryDetails: BeneficiaryDetails = {}
  isDeleteBeneficiaryMode = false
  payeeModel = { Title1: '', message: '', beneficaryNickName: '' }
  billerDetailsModel = { billerNickName: '' }

  namevalidation(question: NameQuestion): Promise<void> {
    return checkName(this, this.context, question)
  }

  PayeeDeleteAlertResponse(receive?: (title: string, message: string) => void): void {
    this.askToDelete(this.payeeModel.beneficaryNickName, receive)
  }

  BillerDeleteAlertResponse(receive?: (title: string, message: string) => void): void {
    this.askToDelete(this.billerDetailsModel.billerNickName, receive)
  }

  private askToDelete(nickname: string, receive?: (title: string, message: string) => void): void {
    const { MSG1, MSG2 } = this.context.root.appLiterals.APP.PAYEE.DELBENF_CONFPAGE
    this.payeeModel.Title1 = ''
    this.payeeModel.message = `${MSG1} ${nickname} ${MSG2}`
    receive?.(this.payeeModel.Title1, this.payeeModel.message)
  }
}
