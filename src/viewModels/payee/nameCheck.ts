/*
 * Asks another bank who owns a payee's account and shows the name it answers with. The question is
 * written into the shared state first, then the event is sent, and the answer lands in
 * `PayeeName`.
 */
import { isSameIndex } from '@/utils/accounts/ownAccounts'
import { firstOf } from '@/utils/connection/blanks'
import type { ViewModelContext } from '../ViewModel'

/** What `payee` holds of the question to another bank: whose account is this? */
export const noNameCheck = () => ({
  /** The answer. */
  PayeeName: '',
  isLoading: false,
  from_acc: '',
  from_acc_nam: '',
  to_acc: '',
  to_acc_ifscCode: '',
  nameCheckNetwork: '',
})

export interface NameQuestion {
  fromAccount: string
  fromNickName: string
  networkId: string
  payees: readonly { beneficiaryIndex: unknown; beneficiaryAccountNumber: string; BankIdentifier: string }[]
  payeeIndex: unknown
}

export async function checkName(
  state: ReturnType<typeof noNameCheck>,
  { root, services }: ViewModelContext,
  question: NameQuestion,
): Promise<void> {
  // An unknown payee or an empty account number ends here, with the state untouched.
  const payee = question.payees.find(one => isSameIndex(one.beneficiaryIndex, question.payeeIndex))
  if (!payee || root.refuseWithout(payee.beneficiaryAccountNumber)) return
  // "5011 (INR)" becomes "5011". The old name goes first, so a failed check cannot leave it
  // standing.
  Object.assign(state, {
    PayeeName: '',
    isLoading: true,
    from_acc: question.fromAccount.split('(')[0]!.trim(),
    from_acc_nam: question.fromNickName,
    to_acc: payee.beneficiaryAccountNumber,
    to_acc_ifscCode: payee.BankIdentifier,
    nameCheckNetwork: question.networkId,
  })
  root.showOverlayFlag = true
  // A rejection becomes an empty reply, so the lines that end the waiting still run.
  const reply = await services.ActionProcessor.setEvent('onValidateRegularIMPSIFSC').catch(() => undefined)
  state.isLoading = root.showOverlayFlag = false
  const { successMessage } = firstOf(reply, { successMessage: '' })
  // The engine has told of whatever went wrong.
  if (!successMessage) return
  state.PayeeName = successMessage
  // The function keeps a "$" in the name from being read as a replacement pattern.
  root.showAlertReturnSamePage(root.appLiterals.APP.PAYEE.NAME_FOUND.replace('{name}', () => state.PayeeName))
}
