import { isSameIndex } from '@/utils/accounts/ownAccounts'
import { firstOf, maybe } from '@/utils/connection/blanks'
import { filled } from '@/utils/format/filled'
import { later, subject } from '../subjects'
import { BeneficiaryForm } from './BeneficiaryForm'

interface AskedPayee {
  beneficiaryIndex?: unknown
  beneficiaryAccountNumber?: string
  BankIdentifier?: string
}

interface NameQuestion {
  fromAccount: string
  fromNickName: string
  networkId: string
  payees: readonly AskedPayee[]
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
  /** For a bank's own workflow: the whole entry of the list, as the customer has chosen it. */
  neftlist: later<AskedPayee>(),
  /** For a bank's own workflow: the answer as it was shown. */
  mass: '',
})

/** The question to another bank: whose account is this? */
export class NameCheck extends subject({ values, uses: [BeneficiaryForm] }) {
  /** The number that is asked about. @forBanks */
  get toacc(): string {
    return this.to_acc
  }

  /** Its branch. @forBanks */
  get ifcs(): string {
    return this.to_acc_ifscCode
  }

  /** The answer is awaited. @forBanks */
  get isnamecone(): boolean {
    return this.isLoading
  }

  async namevalidation(question: NameQuestion): Promise<void> {
    const { root, services } = this.context
    const payee = question.payees.find(one => isSameIndex(one.beneficiaryIndex, question.payeeIndex))
    if (!payee || root.refuseWithout(payee.beneficiaryAccountNumber ?? '')) return
    Object.assign(this, {
      PayeeName: '',
      isLoading: true,
      from_acc: question.fromAccount.split('(')[0],
      from_acc_nam: question.fromNickName,
      to_acc: payee.beneficiaryAccountNumber,
      to_acc_ifscCode: payee.BankIdentifier,
      neftlist: payee,
      networkType: question.networkId,
    })
    root.showOverlayFlag = true
    // The form stays as it is, also where its own page is the next one.
    const asked = services.ActionProcessor.setEvent('onValidateRegularIMPSIFSC', true)
    const reply = await asked.catch(() => undefined)
    this.isLoading = root.showOverlayFlag = false
    const answer = firstOf(reply, maybe({ successMessage: '' }))
    // The engine has told of whatever went wrong. An answer without a name is for us to tell.
    if (!answer || root.refuseWithout(answer.successMessage)) return
    this.PayeeName = answer.successMessage
    this.mass = filled(root.appLiterals.APP.PAYEE.NAME_FOUND, { name: this.PayeeName })
    root.showAlertReturnSamePage(this.mass)
  }
}
