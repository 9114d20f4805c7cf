/** What the tabs of the transfer page are filled from. */
import type {
  TabOffer,
  TransferAccount,
  TxnTypeDefinition,
} from '../../../src/viewModels/fundTransfer/replies'
import type { Call } from '../adapter'
import { currenciesOf, networkList, OWN_BANK } from '../branches'
import { creditCardsOf, maskedCard } from '../creditCards/cards'
import type { Customer } from '../customers'
import { accountsOf, indexOf } from '../ledger'
import { amountText, RUPEES } from '../money'
import { nameOf, payeesOf } from '../payees/payees'
import type { Sent } from '../sparse'
import { FREQUENCIES, type Schedule } from '../transfers/transfers'

/** The codes by which this page knows how often a payment repeats. */
export const FREQUENCY_CODES: Record<string, Schedule['frequency']> = { '1': 'W', '2': 'M', '8': 'N' }

const currencyCodes = (customer: Customer) =>
  currenciesOf(customer)
    .map(({ currencyCode }) => currencyCode)
    .join('|')

/**
 * Keys that look like whole numbers come out in rising order, so the frequencies read '1|2|8'
 * however `FREQUENCY_CODES` is written.
 */
const definition = ({ session }: Call): Sent<TxnTypeDefinition> => ({
  txnCurrency: currencyCodes(session.customer),
  recurringFrequency: Object.keys(FREQUENCY_CODES).join('|'),
  hotPayment: 'Y',
  scheduledPayment: 'Y',
  recurringPayment: 'Y',
})

export const ownTransfers = (call: Call): Sent<TxnTypeDefinition>[] => [
  { ...definition(call), network: 'XFR' },
]

/** Payees are paid in rupees, and only after the customer has accepted the terms. */
export const payments = (call: Call): Sent<TxnTypeDefinition>[] => [
  {
    ...definition(call),
    network: 'WIB|NFT|IMF',
    counterPartyAccountCurrency: RUPEES,
    counterPartyBankType: 'HBK|OBK',
    termsAndConditionsFlag: 'Y',
  },
]

/**
 * The index comes from `indexOf` for the customer, not from the place in this filtered list, so
 * leaving out other kinds of account doesn't shift it. An empty nickname gives way to the
 * description.
 */
const accounts = ({ session: { customer } }: Call): Sent<TransferAccount>[] =>
  accountsOf(customer, 'OPR').map(account => ({
    accountIndex: indexOf(customer, account),
    accountNickName: account.nickname || account.description,
    accountNumber: account.number,
    accountBalance: amountText(account.balance),
    currency: RUPEES,
  }))

/**
 * Cards go into the same list as accounts, and 'CCD' is what tells them apart. The index is the
 * card's own, which the preview takes back as `toIndex` along with `toType` 'C'. The number is
 * masked, and no balance is told.
 */
const cards = ({ session: { customer } }: Call): Sent<TransferAccount>[] =>
  creditCardsOf(customer).map(card => ({
    accountIndex: card.index,
    accountNickName: card.account.nickname,
    accountNumber: maskedCard(card),
    currency: RUPEES,
    productCategory: 'CCD',
  }))

/**
 * A payee is known by the place in `payeesOf`, counted from '0', so that order has to hold between
 * filling the tab and the preview. The bank code decides the type: 'HBK' where it equals this
 * bank's own, else 'OBK'.
 */
const payees = ({ session: { customer } }: Call): Sent<TransferAccount>[] =>
  payeesOf(customer).map((payee, at) => ({
    accountIndex: String(at),
    accountNickName: nameOf(payee),
    accountNumber: payee.accountNumber,
    currency: RUPEES,
    type: payee.ifsc === OWN_BANK.bankValue ? 'HBK' : 'OBK',
  }))

/**
 * The part that the tabs share. Each frequency pairs the page's code with its wording, so '2'
 * carries the text for 'M'.
 */
const offer = (call: Call): Sent<TabOffer> => ({
  fromAccountList: accounts(call),
  frequencyList: Object.entries(FREQUENCY_CODES).map(([frequencyTypeCode, frequency]) => ({
    frequencyTypeCode,
    frequencyTypeDesc: FREQUENCIES[frequency],
  })),
  currencyList: currenciesOf(call.session.customer),
})

export const toOwn = (call: Call): Sent<TabOffer>[] => [
  { ...offer(call), toAccountList: [...accounts(call), ...cards(call)] },
]

/**
 * Payees at other banks are listed here too; their `type` marks them.
 */
export const withinBank = (call: Call): Sent<TabOffer>[] => [
  { ...offer(call), beneficiaryList: payees(call) },
]

/**
 * Has the same payees as the tab within the bank, and adds the choice of network.
 */
export const toOtherBanks = (call: Call): Sent<TabOffer>[] => [
  { ...offer(call), beneficiaryList: payees(call), networkType: networkList('NFT', 'IMF') },
]
