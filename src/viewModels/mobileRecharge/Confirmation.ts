import { accountIn } from '@/utils/accounts/chosen'
import { accountAt, type OwnAccount } from '@/utils/accounts/ownAccounts'
import { read, withKnown } from '@/utils/connection/blanks'
import type { ResponseRecord } from '@/utils/connection/messages'
import { subject } from '../subjects'

/** A recharge or a bill as the bank has understood it. */
const preview = {
  mobileNo: '',
  entryAmt: '',
  homeCurrency: '',
  debitAccount: '',
  rechargeMode: '',
  serviceProvider: '',
  circle: '',
  auth: '',
}

const nothingToConfirm = () => ({
  mobileNumber: '',
  amtEntered: '',
  currency: '',
  fromAccount: '',
  rechargeMode: '',
  serviceProvider: '',
  circle: '',
  auth: '',
  date: '',
  isAuth: false,
})

type ToConfirm = ReturnType<typeof nothingToConfirm>

const values = () => ({
  /** The recharge was begun from the timeline. */
  viaTimeLine: false,
  homeCurrecy: '',
  /** The accounts that can pay, and the `accountIndex` of the chosen one. */
  fromAccounts: [] as OwnAccount[],
  selectedAccount: '0',
  /** What waits for its confirmation, with the proof that is typed for it. */
  continueAuth: nothingToConfirm(),
  /** For a bank's own workflow: nothing here changes these two. */
  chooseContact: false,
  mobileValidateValue: '0',
})

/** What recharges and bills share with the rest of the app: the request that waits for its confirmation. */
export class Confirmation extends subject({ values }) {
  /** For a bank's own workflow: what the chosen account holds. The two are the same. */
  get accBal(): string {
    return accountAt(this.fromAccounts, this.selectedAccount)?.accountBalance ?? ''
  }

  get accountBalance(): string {
    return this.accBal
  }

  /** The account that pays, as the customer has chosen it. */
  get payerName(): string {
    return accountIn(this.fromAccounts, this.continueAuth.fromAccount, this.selectedAccount)
  }

  /** What the bank has understood counts. What it doesn't repeat stays as it was entered, but never the proof. */
  mobileRechargeContinueSuccessResponse(record: ResponseRecord | undefined): void {
    const { continueAuth, fromAccounts, selectedAccount } = this
    const payer = accountAt(fromAccounts, selectedAccount)
    if (payer) continueAuth.fromAccount = payer.accountNumber
    const {
      mobileNo,
      entryAmt,
      homeCurrency,
      debitAccount: fromAccount,
      auth,
      ...recharge
    } = read(preview, record)
    const { rechargeMode, serviceProvider, circle } = recharge
    const told = { mobileNumber: mobileNo, amtEntered: entryAmt, currency: homeCurrency, fromAccount }
    Object.assign(continueAuth, withKnown({ ...told, rechargeMode, serviceProvider, circle }, continueAuth))
    if (serviceProvider) continueAuth.isAuth = auth !== ''
    Object.assign(continueAuth, { date: this.context.root.serverBusinessDate ?? '', auth: '' })
  }

  /** Nothing of the last request shows where the bank says less of the next one: only what was entered for this. */
  protected beginRequest(entered: Partial<ToConfirm> = {}): void {
    this.continueAuth = { ...nothingToConfirm(), ...entered }
  }

  /** The customer has no feedback to give: the question goes away. */
  ClearCounter(): void {
    this.context.page.setGlobalEvent('onDashboardClick')
  }
}
