import { ViewModel } from './ViewModel'

export class Payee extends ViewModel {
  isDeleteBeneficiaryMode = false
  payeeModel = { Title1: '', message: '', beneficaryNickName: '' }
  billerDetailsModel = { billerNickName: '' }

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
