/*
 * Translates between the forms of registered billers and the bank's own billers and bills, which
 * it keeps no copy of. Adding a biller rewrites the fields and passes them to the request that
 * adds billers elsewhere, to be authorised as 'addBiller'. The lists name a biller by its position
 * among the customer's billers, and a bill by its index, so that later requests can point back to
 * them.
 */
import type {
  OpenBillList,
  PayingAccounts,
  RegisteredBillerList,
  RegistrationOffer,
} from '../../../src/viewModels/mobileRecharge/registeredBillerReplies'
import type { Call } from '../adapter'
import { authorises } from '../authorisation'
import { billersOf } from '../billers/billers'
import { PROVIDERS, providerOf, type Provider } from '../billers/directory'
import { asksToAdd, codesIn } from '../billers/requests'
import { presentedTo } from '../bills/presented'
import { listPendingBills } from '../bills/presentedRequests'
import { today } from '../dates'
import type { Feature } from '../Feature'
import { ownAccounts } from '../ledger'
import type { Sent } from '../sparse'

/** The kinds under which this form has the billers of the directory. */
const CATEGORY_CODES: Record<Provider['category'], string> = {
  ELEC: '000006',
  WATER: '000004',
  GAS: '000007',
  PHONE: '000011',
  TV: '000008',
  INSURANCE: '000002',
}

/**
 * The fields to fill in travel as one text: name, type and size are joined by '|', and one field
 * is parted from the next by ':t'. A label that held these signs would break the format.
 */
const offerBillers = (): Sent<RegistrationOffer>[] => [
  {
    billerList: PROVIDERS.map(({ id, name, category, labels }) => ({
      billerId: id,
      billerName: name,
      payeeCategoryCd: CATEGORY_CODES[category],
      payeeFormat: labels.map(label => [label.name, label.type, label.size].join('|')).join(':t'),
    })),
  },
]

/** Adding a biller, by a form that names its fields in a way of its own. The bills count from today. */
function askToRegister(call: Call) {
  // Only the ID is taken from the form. The name and category come from the directory, whatever
  // else the request says.
  const { id, name, category } = providerOf(call.fields.billerId)
  const day = today()
  // Later spreads win, so what is worked out here replaces fields of the same name. The codes
  // '04912577001' and 'G88' become label1 and label2, and the biller becomes its name, ID and
  // category, joined by '#'.
  const fields = {
    ...call.fields,
    ...Object.fromEntries(codesIn(call.fields).map((code, at) => [`label${at + 1}`, code])),
    biller: [name, id, category].join('#'),
    startDay: String(day.getDate()),
    startMonth: String(day.getMonth() + 1),
    startYear: String(day.getFullYear()),
  }
  // asksToAdd returns a function that answers a call. It gets a copy with the new fields, and the
  // call that came in stays as it was.
  return asksToAdd(false, adhocTransferResponse => [{ adhocTransferResponse }])({ ...call, fields })
}

/**
 * The index is a position, so it holds only as long as the order of the customer's billers does.
 * listBills counts in the same list, which lets a bill be matched with its biller.
 */
const listRegistered = ({ session }: Call): Sent<RegisteredBillerList>[] => [
  {
    billerList: billersOf(session.customer).map(({ name, nickName, consumerCode }, at) => ({
      billerIndex: String(at),
      billerName: name,
      billerNickName: nickName,
      SubscriptionId: consumerCode,
    })),
  },
]

function listBills({ session: { customer } }: Call): Sent<OpenBillList>[] {
  const bills = presentedTo(customer)
  // Takes billIndex out of the bill and sends it as text under billID. The biller is found by
  // identity, so it must be the same object that billersOf holds.
  const billerList = listPendingBills(customer).map(({ billIndex, ...bill }) => ({
    ...bill,
    billID: String(billIndex),
    billerIndex: String(billersOf(customer).indexOf(bills.pending(String(billIndex)).biller)),
  }))
  return [{ billerList }]
}

function listAccounts({ session: { customer }, fields }: Call): Sent<PayingAccounts>[] {
  // Looks up the bill before any account is listed. Its result is not used, since the accounts are
  // the same for each bill.
  presentedTo(customer).pending(fields.toIndex)
  const accounts = ownAccounts(customer)
  return [
    {
      fromAccountDetails: accounts.map(({ accountIndex, ...one }) => ({
        ...one,
        fromAccountIndex: accountIndex,
      })),
    },
  ]
}

/** Another way to the customer's billers and their bills. Deleting and paying take the same requests. */
export const registeredBillers = {
  adapters: {
    BillerRegistrationInitService: offerBillers,
    BillerRegistrationContinueService: askToRegister,
    BillerRegistrationSubmitService: authorises('addBiller'),
    RegisteredBillerListService: listRegistered,
    OpenBillListService: listBills,
    OpenBillAccountsService: listAccounts,
  },
  stubs({ customer, ask }) {
    ask('BillerRegistrationContinueService', {
      billerId: 'GTC01',
      nickName: 'Phone',
      consumerCodes: ['04912577001', 'G88'],
    })
    // Needs a customer with at least one open bill, whose index stands for the one that was
    // tapped.
    ask('OpenBillAccountsService', { toIndex: presentedTo(customer).open[0]!.index })
  },
} satisfies Feature
