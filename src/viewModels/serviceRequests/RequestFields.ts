import { homeCurrency } from '@/utils/accounts/numbers'
import { needed, read, type Read } from '@/utils/connection/blanks'
import type { ResponseRecord } from '@/utils/connection/messages'
import { proofIn } from '@/utils/connection/records'
import { tellWithoutAccounts } from '../forms'
import { MODE_REQUESTS, noModeRequest } from '../modeRequests'
import { subject } from '../subjects'

/** An account that a form offers: what is sent, and what the customer reads. */
export const offeredAccount = { accountNumber: needed(''), accountNumberMasked: '' }

/** What the customer reads of an account that was chosen by its number. */
export const offeredName = (accounts: readonly Read<typeof offeredAccount>[], number: string): string =>
  accounts.find(({ accountNumber }) => accountNumber === number)?.accountNumberMasked ?? ''

const values = () => ({
  /** Which accounts and lists a form is to be filled with. */
  rqstId: 'NDP',
  accountType: 'OPR',
  reqTypeForRelation: '',
  rqst: '',
  ...noModeRequest(),
  /** The bank's words on the last failure or result. */
  message: '',
  statusCode: '',
  common: {
    transactionPassword: '',
    /** @forBanks */
    resetCommonSeviceModuleData(): void {
      this.transactionPassword = ''
    },
  },
})

/** For a bank's own workflow: the proof that the answer to a form asks for, and whether it asks for none. */
export const noProof = () => ({ auth: '', authStatus: '' as boolean | '' })
export function askedProof(records?: ResponseRecord[]): ReturnType<typeof noProof> {
  const auth = proofIn(records)
  return { auth, authStatus: !auth }
}

/** "O" goes straight to the bank's host, "F" to an officer, and "B" may go either way. Any other leaves it as it was. */
export function isOnline<Before extends boolean | undefined>(
  requestMode: string,
  before: Before,
): boolean | Before {
  return requestMode === 'F' ? false : ['O', 'B'].includes(requestMode) || before
}

/** What requests say of themselves, beside what the customer has entered. */
export class RequestFields extends subject({ values }) {
  get homeCurrency(): string {
    return homeCurrency(this.context.root)
  }

  /** Says what the next form is to be filled with. */
  askForAccounts(rqstId: 'NDP' | 'FDA' | 'CSR', reqTypeForRelation = this.reqTypeForRelation): void {
    Object.assign(this, { rqstId, accountType: 'OPR', reqTypeForRelation })
  }

  /** Before the requests about debit cards: only accounts with one are offered. */
  askForCards(): void {
    Object.assign(this, { rqst: 'ADC', accountType: 'OPR' })
  }

  /** Before an event that asks how a request is to be authorised. */
  askForMode(request: keyof typeof MODE_REQUESTS): void {
    Object.assign(this, MODE_REQUESTS[request])
  }

  /**
   * What the button says that sends a request, which the bank's host or an officer then carries out. There is none while
   * the bank has not said which.
   */
  submitLabel(isOnline: boolean | 'false' | undefined): string | undefined {
    if (typeof isOnline !== 'boolean') return undefined
    const { COMMON, SERVICES } = this.context.root.appLiterals.APP
    return isOnline ? COMMON.BUTTON.SUBMIT : SERVICES.ACT_DEBIT_CARD_AUTH.BTN_SUBMIT_TO_RM
  }

  /** Keeps what a reply says of its failure. Answers whether it is one. */
  keepFailure(record: unknown): boolean {
    const { errorMessage, status } = read({ errorMessage: '', status: '' }, record)
    if (errorMessage) Object.assign(this, { message: errorMessage, statusCode: status })
    return errorMessage !== ''
  }

  leaveWithoutDeposits(deposits: readonly unknown[]): void {
    const { NONE } = this.context.root.appLiterals.APP.SERVICES.DEPOSIT
    this.leaveWithoutAccounts(deposits, 'onServiceReqCloseClick', NONE)
  }

  /**
   * Whoever has no account for a request is told so, or what else is missing, and led away. After a failure nobody knows
   * whether there is one.
   */
  leaveWithoutAccounts(
    accounts: readonly unknown[],
    leave: 'onServiceReqCloseClick' | 'onServicesClick',
    text?: string,
  ): void {
    if (this.context.services.PageRoute.current.whyFailed) return
    tellWithoutAccounts(this.context, accounts, text)
    if (!accounts.length) this.context.page.setGlobalEvent(leave)
  }
}
