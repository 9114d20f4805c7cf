import { asKnown } from '@/utils/accounts/chosen'
import { isSameIndex } from '@/utils/accounts/ownAccounts'
import { read } from '@/utils/connection/blanks'
import type { ResponseRecord } from '@/utils/connection/messages'
import { tellsOfError } from '@/utils/connection/records'
import { plainAmount } from '../bankMoney'
import { withValues } from '../ViewModel'
import { impsAccounts, impsPayment, type ImpsAccount } from './quickPayReplies'

/** By account number and IFSC, by mobile number and MMID, or to a merchant. */
export type ImpsMode = 'IFSC' | 'MMID' | 'MER'

/** What the names of a mode's fields begin with. */
export const PREFIXES = { IFSC: 'ifsc', MMID: 'mmid', MER: 'mer' } as const

/** Where each mode's reply has what the confirmation shows. The first one marks a reply as one of its mode. */
const SENT = {
  IFSC: { authAccountNo: 'beneficiaryAccountNo', authMobiRCode: 'beneficiaryIFSC', authAmount: 'amount' },
  MMID: { authAccountNo: 'mmid', authMobiRCode: 'mobileNumber', authAmount: 'amount' },
  MER: { authAccountNo: 'beneficiaryMMID', authMobiRCode: 'beneficiaryMobileNo', authAmount: 'entryAmount' },
} as const

/** Where each mode's form has who is paid. */
const ENTERED = {
  IFSC: { authAccountNo: 'ifscAccountNo', authMobiRCode: 'ifscCode' },
  MMID: { authAccountNo: 'mmidValue', authMobiRCode: 'mmidMobileNo' },
  MER: { authAccountNo: 'merValue', authMobiRCode: 'merMobileNo' },
} as const

const noEntries = () => ({
  ifscAccountNo: '',
  ifscCode: '',
  ifscAMTEntered: '',
  /** The `index` of the account that pays, and its number, by which the request names it. */
  ifscFromAccountSelected: '',
  ifscFromAccountValue: '',
  ifscNote: '',
  ifscIsSetPayee: false,
  ifscNickName: '',

  mmidValue: '',
  mmidMobileNo: '',
  mmidAMTEntered: '',
  mmidFromAccountSelected: '',
  mmidFromAccountValue: '',
  mmidNote: '',
  mmidIsSetPayee: false,
  mmidNickName: '',

  /** The merchant's MMID. */
  merValue: '',
  merMobileNo: '',
  merReference: '',
  merAMTEntered: '',
  merFromAccountSelected: '',
  merFromAccountValue: '',
  merNote: '',
  merIsSetPayee: false,
  merNickName: '',
})

const noConfirmation = () => ({
  /** An account number or an MMID. */
  authAccountNo: '',
  authAmount: '' as string | number,
  /** An IFSC or a mobile number. */
  authMobiRCode: '',
  authFromAccount: '',
  authSetPAyee: '',
  authNickName: '',
  authNote: '',
  /** The proof that the bank asks for. */
  authType: '',
  successMessage: '',
  successTransId: '',
})

/** The events that send what was entered, and those that confirm it. */
const EVENTS = {
  IFSC: {
    send: 'onIFSCAuthNoSetPayeeClick',
    sendAndSave: 'onIFSCAuthClick',
    confirm: 'onIFSCSuccessNoAuthClick',
    authorise: 'onIFSCSuccessClick',
  },
  MMID: {
    send: 'onMMIDAuthNoSetPayeeClick',
    sendAndSave: 'onMMIDAuthClick',
    confirm: 'onMMIDSuccessNoAuthClick',
    authorise: 'onMMIDSuccessClick',
  },
  MER: {
    send: 'onMERAuthNoSetPayeeClick',
    sendAndSave: 'onMERAuthClick',
    confirm: 'onMERSuccessNoAuthClick',
    authorise: 'onMerSuccessClick',
  },
} as const

/** A payment by IMPS to somebody who is no payee. Each mode keeps entries of its own. */
export class AdhocIMPS extends withValues(() => ({ ...noEntries(), ...noConfirmation() })) {
  transferType: ImpsMode = 'IFSC'
  /** Whoever is paid becomes a payee. */
  isSetPayee = false
  /** The merchant's reference, as the bank has understood it. */
  authReference = ''
  /** The account that pays, as the customer has chosen it. */
  payerName = ''
  ifscFromAccounts: ImpsAccount[] = []
  mmidFromAccounts: ImpsAccount[] = []
  merFromAccounts: ImpsAccount[] = []

  /** For a bank's own workflow: what was typed to confirm the payment. */
  get authValue(): string {
    return this.context.root.StepupAuthenticate.typedProof
  }

  clearData(): void {
    Object.assign(this, noEntries())
  }

  /** A record without accounts is no new beginning: what was entered stays. */
  initAdhocLandingPage(record?: ResponseRecord): void {
    const { impsRegisteredAccounts: accounts } = read(impsAccounts, record)
    if (!accounts) return
    this.transferType = 'IFSC'
    this.isSetPayee = false
    this.clearData()
    this.ifscFromAccounts = this.mmidFromAccounts = this.merFromAccounts = accounts
    for (const mode of Object.keys(PREFIXES) as ImpsMode[]) {
      const index = String(accounts[0]?.index ?? '')
      this[`${PREFIXES[mode]}FromAccountSelected`] = index
      this.onChangeOfFromAccount(index, mode)
    }
  }

  /** An index that is not on offer leaves no account to pay from. */
  onChangeOfFromAccount(index: string, mode: ImpsMode): void {
    const prefix = PREFIXES[mode]
    const account = this[`${prefix}FromAccounts`].find(one => isSameIndex(one.index, index))
    this[`${prefix}FromAccountValue`] = account?.accountNumberValue ?? ''
  }

  setPayee(isSetPayee: boolean): boolean {
    return (this.isSetPayee = isSetPayee)
  }

  /** Makes what was entered ready to be sent, and names the event that sends it. None does while no account pays. */
  getNextEvent(): string | undefined {
    const { root } = this.context
    const prefix = PREFIXES[this.transferType]
    const hasAccount = this[`${prefix}FromAccountValue`] !== ''
    if (root.refuseMissing(hasAccount ? [] : [`moveMoney.adhocIMPS.${prefix}FromAccountSelected`]))
      return undefined

    this.unFormatAmount()
    root.resetAuthorisation()
    this.confirmEntries()
    const { send, sendAndSave } = EVENTS[this.transferType]
    return this.setPayee(this[`${prefix}IsSetPayee`]) ? sendAndSave : send
  }

  getAuthAction(isAuthorised: boolean): string {
    const { confirm, authorise } = EVENTS[this.transferType]
    return isAuthorised ? authorise : confirm
  }

  clearAuthDSuccessPageData(): void {
    Object.assign(this, noConfirmation())
  }

  initAuthPage(record?: ResponseRecord): void {
    this.unFormatAmount()
    this.takePayment(record)
  }

  /** What was paid must not be sent again from the form, nor must the accounts show there what they held before. */
  initSuccessPage(record?: ResponseRecord): void {
    const { successMessage, transactionDetails } = read(impsPayment, record)
    if (!this.takePayment(record)) return
    this.successMessage = successMessage
    this.successTransId = transactionDetails
    this.clearData()
    this.ifscFromAccounts = this.mmidFromAccounts = this.merFromAccounts = []
  }

  /** What is no number stays as it was typed, and its field keeps the event from being sent. */
  private unFormatAmount(): void {
    const field = `${PREFIXES[this.transferType]}AMTEntered` as const
    this[field] = plainAmount(this.context, this[field])
  }

  /** Answers whether the record is about a payment of the current mode. Any other changes nothing. */
  private takePayment(record?: ResponseRecord): boolean {
    const payment = read(impsPayment, record)
    const names = SENT[this.transferType]
    const account = payment[names.authAccountNo]
    if (account === undefined || tellsOfError(record)) return false
    this.authAccountNo = asKnown(account, this.authAccountNo)
    this.authMobiRCode = asKnown(payment[names.authMobiRCode], this.authMobiRCode)
    this.authAmount = payment[names.authAmount] || this.authAmount
    this.authReference = payment.merchantReferenceNo || this.authReference
    this.authFromAccount = payment.fromAccount || this.authFromAccount
    this.authSetPAyee = payment.savePayee || this.authSetPAyee
    this.authNickName = payment.bnfNickname || this.authNickName
    this.authType = payment.auth
    return true
  }

  /** What the bank doesn't say of the payment is as it was entered. */
  private confirmEntries(): void {
    const prefix = PREFIXES[this.transferType]
    const { authAccountNo, authMobiRCode } = ENTERED[this.transferType]
    const isPayer = ({ index }: ImpsAccount) => isSameIndex(index, this[`${prefix}FromAccountSelected`])
    this.clearAuthDSuccessPageData()
    this.authAccountNo = this[authAccountNo]
    this.authMobiRCode = this[authMobiRCode]
    this.authAmount = this[`${prefix}AMTEntered`]
    this.authReference = this.merReference
    this.payerName = this[`${prefix}FromAccounts`].find(isPayer)?.accountNumber ?? ''
    this.authFromAccount = this.payerName
    this.authNickName = this[`${prefix}NickName`]
    this.authNote = this[`${prefix}Note`]
  }
}
