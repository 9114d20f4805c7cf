/*
 * Turns billers, providers and their settings into the records that the biller screens receive.
 * The details of a biller and the set-ups for adding or changing one are put together from small
 * helpers for auto pay, debit accounts and labels. Nothing here changes a biller: the functions
 * read the customer's list or the directory and build new objects. Optional parts are spread in
 * only when they apply, so a reply lacks such a field rather than holding an empty one.
 */
import type {
  AddBillerSetUp,
  DebitAccount,
  EditBillerSetUp,
  RegisteredBillersRecord,
} from '../../../src/viewModels/payee/billerReplies'
import type { CategoriesRecord, DetailsRecord } from '../../../src/viewModels/payee/replies'
import type { Call } from '../adapter'
import type { Customer } from '../customers'
import { dateText } from '../dates'
import { accountName, accountsOf, indexOf } from '../ledger'
import { moneyText, RUPEES } from '../money'
import type { Sent } from '../sparse'
import { AUTO_PAY_MODES, billerIn, billersOf, type AutoPay, type Biller } from './billers'
import { CATEGORIES, providerOf, PROVIDERS, type Label } from './directory'

/**
 * The index is the biller's place in the customer's list, counted from 0, so it shifts for those
 * that stand behind a removed biller.
 */
export const listBillers = (customer: Customer) =>
  billersOf(customer).map(({ name, nickName, consumerCode }, at) => ({
    billerIndex: String(at),
    billerConsumerCode: consumerCode,
    billerName: name,
    billerNickName: nickName,
  }))

/**
 * Spreading undefined adds nothing, so without auto pay the result is just autoPayRequired 'No'. A
 * limit that is absent or zero is left out.
 */
export const describeAutoPay = (autoPay: AutoPay | undefined) => ({
  autoPayRequired: autoPay ? 'Yes' : 'No',
  ...(autoPay && {
    billerPayMode: AUTO_PAY_MODES[autoPay.mode],
    billerDebitAccount: accountName(autoPay.account),
  }),
  ...(autoPay?.limit && { billerLimitAmount: moneyText(autoPay.limit) }),
})

/** A biller as the customer finds it in their list. */
export const describeBiller = (customer: Customer, biller: Biller) => ({
  billerName: biller.name,
  billerNickName: biller.nickName,
  billerType: CATEGORIES[biller.provider.category],
  billerSubscriptionDate: dateText(customer, biller.since),
  billerConsumerCode: biller.consumerCode,
  ...describeAutoPay(biller.autoPay),
})

export const showBiller = (call: Call): Sent<DetailsRecord>[] => [
  { billerDetails: describeBiller(call.session.customer, billerIn(call)) },
]

export const listCategories = (): CategoriesRecord[] => [
  { businessCategoryList: Object.entries(CATEGORIES).map(([value, content]) => ({ value, content })) },
]

/** The providers of one category, or all. */
export function listProviders({ fields }: Call): Sent<RegisteredBillersRecord>[] {
  // A missing or empty category lets every provider through. One that no provider has gives an
  // empty list, not a refusal.
  const wanted = PROVIDERS.filter(({ category }) => !fields.category || category === fields.category)
  const billerList = wanted.map(({ id, category, name, description }) => ({
    billerID: id,
    billerType: category,
    billerName: name,
    billerDesc: description,
  }))
  return [{ billerList }]
}

/**
 * The index comes from indexOf, not from the position in this array. setUpChanging takes
 * selectedAccountIndex from there too, so the selected account can be found among these.
 */
const debitAccounts = (customer: Customer): DebitAccount[] =>
  accountsOf(customer, 'OPR').map(account => ({
    accountIndex: indexOf(customer, account),
    accountID: account.number,
    debitAccountNickName: account.nickname,
    debitAccountCurrencyCode: RUPEES,
  }))

const autoPayModes = () =>
  Object.entries(AUTO_PAY_MODES).map(([autoPayModeCode, autoPayModeDesc]) => ({
    autoPayModeCode,
    autoPayModeDesc,
  }))

const describeLabel = ({ name, type, size }: Label) => ({
  payeeLabelName: name,
  payeeLabelType: type,
  payeeInputSize: String(size),
})

/**
 * Refers to a provider by billerId, as the customer has no such biller yet. Auto pay modes are
 * offered only if the provider presents bills, since those are what auto pay settles.
 */
export function setUpAdding({ session, fields }: Call): Sent<AddBillerSetUp>[] {
  const { id, category, name, presentsBills, labels } = providerOf(fields.billerId)
  return [
    {
      billerName: name,
      billerID: id,
      billerType: category,
      billerTypeDesc: CATEGORIES[category],
      debitAccount: debitAccounts(session.customer),
      ...(presentsBills && { autoPayMode: autoPayModes() }),
      payeeLabel: labels.map(describeLabel),
    },
  ]
}

/**
 * Codes and labels are paired by position: label i gets codes[i], while consumerCode repeats
 * codes[0] in every row. The auto pay mode goes out as its key, such as 'L', and not as the words
 * that describeAutoPay gives.
 */
export function setUpChanging(call: Call): Sent<EditBillerSetUp>[] {
  const { customer } = call.session
  const { provider, name, nickName, codes, since, autoPay } = billerIn(call)
  return [
    {
      billerName: name,
      billerNickName: nickName,
      billerType: CATEGORIES[provider.category],
      billerSubscriptionDate: dateText(customer, since),
      debitAccount: debitAccounts(customer),
      ...(provider.presentsBills && { autoPayMode: autoPayModes() }),
      payeeFormat: provider.labels.map((label, i) => ({
        ...describeLabel(label),
        payeeLabelValue: codes[i],
        consumerCode: codes[0],
      })),
      billerAutoPay: autoPay ? 'Yes' : 'No',
      ...(autoPay && { billerAutoPayMode: autoPay.mode }),
      ...(autoPay?.limit && { limitAmount: moneyText(autoPay.limit) }),
      ...(autoPay && { selectedAccountIndex: indexOf(customer, autoPay.account) }),
    },
  ]
}
