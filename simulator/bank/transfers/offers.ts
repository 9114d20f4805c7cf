/** What the transfer pages are set up from. */
import type { Beneficiary, TransferOffer } from '../../../src/viewModels/moveMoney/replies'
import { Refusal, type Call } from '../adapter'
import { ACCOUNT_TYPES, CURRENCIES, networkList, type Network } from '../branches'
import type { Customer } from '../customers'
import { ownAccounts } from '../ledger'
import { payeeOf } from '../payees/payees'
import { destinations, networksTo } from './destinations'
import { FREQUENCIES, HOLIDAY_RULES } from './transfers'

const payeesOf = ({ payees }: Customer): Beneficiary[] =>
  payees.map(payee => ({
    beneficiaryIndex: payee.index,
    beneficiaryId: payee.index,
    beneficiaryNickName: payee.nickName,
    beneficiaryAccountNumber: payee.accountNumber,
    BankIdentifier: payee.ifsc,
    networkID: payee.network,
  }))

const offer = ({ session }: Call, ...networks: Network[]): TransferOffer => ({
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

export function anyTransfer(call: Call): TransferOffer[] {
  const { customer } = call.session
  const accounts = ownAccounts(customer)
  const networks: Network[] = accounts.length > 1 ? ['WIB', 'NFT', 'IMF', 'XFR'] : ['WIB', 'NFT', 'IMF']
  return [{ ...offer(call, ...networks), toXFRAccountsList: accounts, beneficiaryList: payeesOf(customer) }]
}

export const payeesAndBillers = ({ session }: Call): TransferOffer[] => [
  { beneficiaryList: payeesOf(session.customer) },
  { billerList: session.customer.billers ?? [] },
]

export function toPayee(call: Call): TransferOffer[] {
  const { customer } = call.session
  const { ifsc, email, mobile } = payeeOf(customer, call.fields.toIndex)
  return [
    { ...offer(call, ...networksTo(ifsc)), currencyOptions: CURRENCIES, beneficiaryList: payeesOf(customer) },
    {
      notificationDetailsList: [
        { notificationChannel: 'Email', notificationAddress: email },
        { notificationChannel: 'SMS', notificationAddress: mobile },
      ],
    },
  ]
}

export const accountsToPayInto = ({ session }: Call): TransferOffer[] => [
  { toSingleAccountList: ownAccounts(session.customer) },
]

export const toOwnAccount = (call: Call): TransferOffer[] => [
  { ...offer(call, 'XFR'), currencyList: CURRENCIES },
]

export function toAnybody(call: Call): TransferOffer[] {
  const networks: Network[] = call.fields.otherBank === 'true' ? ['NFT', 'IMF'] : ['WIB']
  return [{ ...offer(call, ...networks), currencyList: CURRENCIES }, { accountTypeList: ACCOUNT_TYPES }]
}

export const toTypedAccount = (call: Call): TransferOffer[] => [
  { ...offer(call, destinations.adhoc(call).network), currencyList: CURRENCIES },
]

/** The other banks agree with what the customer has registered. */
export function accountName({ session, fields }: Call) {
  const payee = session.customer.payees.find(
    ({ accountNumber, ifsc }) => accountNumber === fields.to_acc && ifsc === fields.to_acc_ifscCode,
  )
  if (!payee) throw new Refusal('The other bank does not know this account.')
  return [{ successMessage: payee.name.toUpperCase() }]
}
