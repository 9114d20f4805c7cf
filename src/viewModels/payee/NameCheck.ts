import { isSameIndex } from '@/utils/accounts/ownAccounts'
import { firstOf, maybe } from '@/utils/connection/blanks'
import { filled } from '@/utils/format/filled'
import { subject } from '../subjects'

interface NameQuestion {
  fromAccount: string
  fromNickName: string
  networkId: string
  payees: readonly { beneficiaryIndex: unknown; beneficiaryAccountNumber: string; BankIdentifier: string }[]
  payeeIndex: unknown
}

const values = () => ({
  /** Whose account it is, as the other bank has answered. */
  PayeeName: '',
  isLoading: false,
  from_acc: '',
  from_acc_nam: '',
  to_acc: '',
  to_acc_ifscCode: '',
  nameCheckNetwork: '',
})

/** The question to another bank: whose account is this? */
export class NameCheck extends subject({ values }) {
  async namevalidation(question: NameQuestion): Promise<void> {
    const { root, services } = this.context
    const payee = question.payees.find(one => isSameIndex(one.beneficiaryIndex, question.payeeIndex))
    if (!payee || root.refuseWithout(payee.beneficiaryAccountNumber)) return
    Object.assign(this, {
      PayeeName: '',
      isLoading: true,
      from_acc: question.fromAccount.split('(')[0],
      from_acc_nam: question.fromNickName,
      to_acc: payee.beneficiaryAccountNumber,
      to_acc_ifscCode: payee.BankIdentifier,
      nameCheckNetwork: question.networkId,
    })
    root.showOverlayFlag = true
    const reply = await services.ActionProcessor.setEvent('onValidateRegularIMPSIFSC').catch(() => undefined)
    this.isLoading = root.showOverlayFlag = false
    const answer = firstOf(reply, maybe({ successMessage: '' }))
    // The engine has told of whatever went wrong. An answer without a name is for us to tell.
    if (!answer || root.refuseWithout(answer.successMessage)) return
    this.PayeeName = answer.successMessage
    root.showAlertReturnSamePage(filled(root.appLiterals.APP.PAYEE.NAME_FOUND, { name: this.PayeeName }))
  }
}
