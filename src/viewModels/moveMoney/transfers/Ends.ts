import {
  accountAt,
  isSameIndex,
  ownAccount,
  withNickname,
  type OwnAccount,
} from '@/utils/accounts/ownAccounts'
import { isSameNumber, isSameText, isWholeNumber } from '@/utils/accounts/spellings'
import { firstOf, read } from '@/utils/connection/blanks'
import type { ResponseRecord } from '@/utils/connection/messages'
import { joined } from '@/utils/format/names'
import { accountAnew } from '../../forms'
import type { BeneficiaryDetails } from '../../payee/replies'
import { later, subject } from '../../subjects'
import { transferOffer, type Beneficiary, type TransferOffer } from '../replies'
import { UnderWay } from './UnderWay'

/** A payee as a list or its details give it, or an own account. */
export type Destination = Partial<Beneficiary & OwnAccount & BeneficiaryDetails>

/** Who has no nick name goes by another name, or by the number of the account. */
export const destinationName = (to: Destination = {}): string =>
  [
    to.accountNumber && withNickname(to.accountNumber, to.accountNickName ?? ''),
    to.accountNickName,
    to.beneficiaryNickName,
    to.beneficaryNickName,
    to.beneficaryName,
    to.beneficiaryAccountNumber,
    to.beneficaryAccountNo,
  ].find(Boolean) ?? ''

/** The details of a payee may hide less of the number than a list does. */
const accountOf = ({ beneficaryAccountNo, beneficiaryAccountNumber }: Destination = {}): string =>
  beneficaryAccountNo || beneficiaryAccountNumber || ''

/** Whether all of these that are told say the same. Nothing told says nothing. */
const agrees = (isSame: typeof isSameText, text = '', ...others: (string | undefined)[]) => {
  const told = others.filter(other => text && other)
  return told.length ? told.every(other => isSame(text, other!)) : undefined
}

const hasNumberOf = ({ beneficiaryAccountNumber: number }: Destination, chosen: Destination) =>
  agrees(isSameNumber, number, chosen.beneficiaryAccountNumber, chosen.beneficaryAccountNo)

const hasIfscOf = ({ BankIdentifier: ifsc }: Destination, chosen: Destination) =>
  agrees(isSameText, ifsc, chosen.BankIdentifier, chosen.beneficarybranchIden)

const hasNameOf = ({ beneficiaryNickName: name }: Destination, chosen: Destination) =>
  agrees(isSameText, name, chosen.beneficiaryNickName || chosen.beneficaryNickName)

const hasNetworkOf = ({ networkID: network }: Destination, chosen: Destination) =>
  agrees(isSameText, network, chosen.networkID)

/** A whole number is one account of a bank, whatever its holder is called by now. */
const hasAccountOf = (payee: Destination, chosen: Destination) =>
  hasNumberOf(payee, chosen) &&
  hasIfscOf(payee, chosen) !== false &&
  [payee, chosen].every(one => isWholeNumber(accountOf(one)))

/** Whether a payee of the bank's latest list can be the chosen one, of whom an earlier list and the details have told. */
const isAlike = (payee: Destination, chosen: Destination): boolean =>
  hasNumberOf(payee, chosen) !== false &&
  hasIfscOf(payee, chosen) !== false &&
  (hasAccountOf(payee, chosen) || (hasNameOf(payee, chosen) ?? hasNumberOf(payee, chosen) ?? false))

export const nobodyChosen = () => ({
  selectedBeneficiary: later<Destination>(),
  /** The payees of the last reply, or the own accounts where one of them is chosen. */
  beneficiaryList: [] as Destination[],
})

const values = () => ({
  ...nobodyChosen(),
  /** The `accountIndex` of the own account that is paid into. */
  toIndex: '',
})

/** The two ends of a transfer: the account that pays, and the payee or own account that is paid. */
export class Ends extends subject({ values, uses: [UnderWay] }) {
  initSFTAccountsPage(records?: ResponseRecord[]): void {
    this.beneficiaryList = firstOf(records, transferOffer).toSingleAccountList
  }

  /** Offers the accounts that can pay. @forBanks */
  prepareOwnAccountsList(records?: ResponseRecord[]): void {
    this.common.takeAccounts(this.payersIn(firstOf(records, transferOffer)))
  }

  /** The three look-ups name an end of the transfer for the pages that follow, and answer whether they found it. */
  getDetails(): boolean {
    const { common, listedPayee: payee } = this
    if (payee) common.toName = joined('-', payee.beneficiaryNickName, payee.beneficiaryAccountNumber)
    return Boolean(payee)
  }

  getSelfDetails(): boolean {
    const account = accountAt(this.common.ownToAccounts, this.common.toIndex)
    if (account) this.common.toName = account.accountNumber
    return Boolean(account)
  }

  getFromDetails(): boolean {
    const account = accountAt(this.common.ownAccounts, this.common.selectedFromAccount)
    if (account) this.common.fromDisplayString = account.accountNumber
    return Boolean(account)
  }

  /** Who is paid, with the number of the account: a wrong digit would pay a stranger. */
  getPaidAccount(): string {
    const { common, listedPayee, selectedBeneficiary: chosen } = this
    if (this.is('SFT')) return destinationName(chosen)
    if (this.is('None') && common.networkId === 'XFR') {
      return destinationName(accountAt(common.ownToAccounts, common.toIndex))
    }
    if (this.is('None') && listedPayee) {
      return joined(' - ', listedPayee.beneficiaryNickName, listedPayee.beneficiaryAccountNumber)
    }
    let number = ''
    if (this.is('AdhocTransfer')) number = this.moveMoney.transfers.accountNo
    if (this.is('BeneficiaryTransfer')) number = accountOf(chosen)
    return common.toName.includes(number) ? common.toName : joined(' - ', common.toName, number)
  }

  /** The payee whom the form's list has chosen. */
  private get listedPayee() {
    const { toAccountList, toIndex } = this.common
    return toAccountList.find(one => isSameIndex(one.beneficiaryIndex, toIndex))
  }

  /**
   * Names to the bank who is paid, wherever its list has them by now: `toIndex` may be somebody else's place. Not every list
   * tells more than the account.
   */
  get paidPayeeId(): string {
    const payee = this.is('None') ? this.listedPayee : (this.findChosen() ?? this.selectedBeneficiary)
    const { beneficiaryId, beneficiaryAccountNumber, beneficaryAccountNo }: Destination = payee ?? {}
    return beneficiaryId || beneficiaryAccountNumber || beneficaryAccountNo || ''
  }

  /** Nothing when the list lacks the payee: any index would be somebody else's. */
  getSelectedToIndex(): string | undefined {
    return this.findChosen()?.beneficiaryIndex?.toString()
  }

  /** By which the bank's list says that the payee is reached. */
  protected get listedNetwork(): string {
    return this.findChosen()?.networkID ?? ''
  }

  /**
   * Not every bank's lists tell an identifier, and the next one may count anew. Some list a payee once for each network. Whoever
   * has another account by now isn't the payee whom the customer sees, and several who look the same must be one account.
   */
  private findChosen(): Destination | undefined {
    const { selectedBeneficiary: chosen = {}, beneficiaryList } = this
    const isNamed = Boolean(chosen.beneficiaryId && beneficiaryList.some(payee => payee.beneficiaryId))
    const isNamedAlike = (payee: Destination) =>
      isSameIndex(payee.beneficiaryId, chosen.beneficiaryId) && hasNumberOf(payee, chosen) !== false
    let alike = beneficiaryList.filter(payee => (isNamed ? isNamedAlike(payee) : isAlike(payee, chosen)))
    for (const isSure of [hasAccountOf, hasNameOf, hasNetworkOf]) {
      const sure = alike.filter(payee => isSure(payee, chosen))
      if (sure.length) alike = sure
    }
    const [first, ...others] = alike
    return first && (isNamed || others.every(other => hasAccountOf(other, first))) ? first : undefined
  }

  /** The account that is paid into can't pay. */
  protected payersIn({ fromAccountsList: accounts }: TransferOffer): OwnAccount[] | undefined {
    const paid = accounts && this.is('SFT') ? this.paidAccountIn(accounts) : ''
    return accounts?.filter(account => !isSameIndex(account.accountIndex, paid))
  }

  /** The index of the own account that is paid into, in the list of those that can pay: each list may count in its own way. */
  protected paidAccountIn(payers: OwnAccount[]): string {
    const { ownToAccounts, toIndex } = this.common
    return this.is('SFT')
      ? accountAnew(this.toIndex, read([ownAccount], [this.selectedBeneficiary]), payers)
      : accountAnew(toIndex, ownToAccounts, payers)
  }

  /** Names whom `toIndex` stands for. */
  protected findDestination(): boolean {
    const { common } = this
    if (this.isBill) return this.moveMoney.billPayment.findBiller()
    if (this.is('AdhocTransfer')) return true
    if (this.is('None')) return common.networkId === 'XFR' ? this.getSelfDetails() : this.getDetails()
    common.toName = (this.is('SFT') && this.selectedBeneficiary?.accountNumber) || this.chosenName()
    return isSameIndex(this.chosenIndex(), common.toIndex)
  }

  /** Of two payees with one name it takes the number to know who is paid. */
  private chosenName(): string {
    const { selectedBeneficiary: chosen, beneficiaryList } = this
    const name = destinationName(chosen)
    const namesakes = beneficiaryList.filter(one => destinationName(one) === name)
    return namesakes.length > 1 ? joined(' - ', name, accountOf(chosen)) : name
  }

  /** The index by which the last reply knows who was chosen. One that doesn't list the payees again changes nothing. */
  protected chosenIndex() {
    const { accountIndex, beneficiaryIndex } = this.selectedBeneficiary ?? {}
    if (this.is('SFT')) return accountIndex
    return this.beneficiaryList.length ? this.getSelectedToIndex() : beneficiaryIndex
  }
}
