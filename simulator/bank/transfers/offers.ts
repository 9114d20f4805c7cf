/** What the transfer pages are set up from. */
import type { Beneficiary, TransferOffer } from '../../../src/viewModels/moveMoney/replies'
import { Refusal, type Call } from '../adapter'
import { listBillers } from '../billers/views'
import { ACCOUNT_TYPES, currenciesOf, networkList, type Network } from '../branches'
import type { Customer } from '../customers'
import { ownAccounts } from '../ledger'
import { payeeIn, payeesOf } from '../payees/payees'
import type { Sent } from '../sparse'
import { destinations, networksTo } from './destinations'
import { FREQUENCIES, HOLIDAY_RULES } from './transfers'

type Offer = Sent<TransferOffer>

/**
 * The index is the place in the customer's payee list, counted from 0 and sent as text, so it
 * shifts when the list changes. The id comes from the payee itself.
 */
const beneficiariesOf = (customer: Customer): Sent<Beneficiary>[] =>
  payeesOf(customer).map((payee, at) => ({
    beneficiaryIndex: String(at),
    beneficiaryId: payee.id,
    beneficiaryNickName: payee.nickName,
    beneficiaryAccountNumber: payee.accountNumber,
    BankIdentifier: payee.ifsc,
    networkID: payee.network,
  }))

/** The accounts that can pay, and the days on which they can. */
export const offer = ({ session }: Call, ...networks: Network[]): Offer => ({
  fromAccountsList: ownAccounts(session.customer),
  networkType: networkList(...networks),
  frequencyType: Object.entries(FREQUENCIES).map(([frequencyTypeCode, frequencyTypeDesc]) => ({
    frequencyTypeCode,
    frequencyTypeDesc,
  })),
  holidayList: Object.entries(HOLIDAY_RULES).map(([holidayCode, holidayDesc]) => ({
    holidayCode,
    holidayDesc,
  })),
})

export function anyTransfer(call: Call): Offer[] {
  const { customer } = call.session
  const accounts = ownAccounts(customer)
  // XFR needs a second own account, because checkOrder refuses a transfer from an account to
  // itself. With one account the list ends at IMF.
  const networks: Network[] = accounts.length > 1 ? ['WIB', 'NFT', 'IMF', 'XFR'] : ['WIB', 'NFT', 'IMF']
  return [
    { ...offer(call, ...networks), toXFRAccountsList: accounts, beneficiaryList: beneficiariesOf(customer) },
  ]
}

export const payeesAndBillers = ({ session }: Call): Offer[] => [
  { beneficiaryList: beneficiariesOf(session.customer) },
  { billerList: listBillers(session.customer) },
]

/**
 * The networks come from the payee's bank by the same rule that the preview applies later, so no
 * network is offered that reach would refuse: WIB alone for this bank, NFT and IMF for another.
 */
export function toPayee(call: Call): Offer[] {
  const { customer } = call.session
  const { ifsc, email, mobile } = payeeIn(call)
  return [
    {
      ...offer(call, ...networksTo(ifsc)),
      currencyOptions: currenciesOf(customer),
      beneficiaryList: beneficiariesOf(customer),
    },
    {
      notificationDetailsList: [
        { notificationChannel: 'Email', notificationAddress: email },
        { notificationChannel: 'SMS', notificationAddress: mobile },
      ],
    },
  ]
}

export const accountsToPayFrom = ({ session }: Call): Offer[] => [
  { fromAccountsList: ownAccounts(session.customer) },
]

export const accountsToPayInto = ({ session }: Call): Offer[] => [
  { toSingleAccountList: ownAccounts(session.customer) },
]

/** What a transfer to an own account offers. It has only one network, which a bank need not name. */
export function toOwnAccount(call: Call): Offer[] {
  const { customer } = call.session
  // The network list is taken out here so that the next line can put it back only for customers
  // who are not sparse; spreading false adds nothing.
  const { networkType, ...lists } = offer(call, 'XFR')
  return [{ ...lists, ...(!customer.isSparse && { networkType }), currencyList: currenciesOf(customer) }]
}

export function toAnybody(call: Call): Offer[] {
  // Only the text "true" means another bank. A missing field, or any other value, offers WIB
  // alone.
  const networks: Network[] = call.fields.otherBank === 'true' ? ['NFT', 'IMF'] : ['WIB']
  return [
    { ...offer(call, ...networks), currencyList: currenciesOf(call.session.customer) },
    { accountTypeList: ACCOUNT_TYPES },
  ]
}

/**
 * Reading the destination refuses a missing name, a malformed number or an unknown branch before
 * the next page opens. Only the network that the request settled on is offered, which is WIB if it
 * named none.
 */
export const toTypedAccount = (call: Call): Offer[] => [
  { ...offer(call, destinations.adhoc(call).network), currencyList: currenciesOf(call.session.customer) },
]

/** Whose account a number is. The other banks agree with what the customer has registered. */
export function accountName({ session, fields }: Call) {
  // Number and bank code must both match, as two banks may use the same number. Only this
  // customer's payees are searched, so an account that is not registered is refused even if it is
  // one of this bank.
  const payee = payeesOf(session.customer).find(
    ({ accountNumber, ifsc }) => accountNumber === fields.to_acc && ifsc === fields.to_acc_ifscCode,
  )
  if (!payee) throw new Refusal('The other bank does not know this account. Please check the number.')
  return [{ successMessage: payee.name.toUpperCase() }]
}
