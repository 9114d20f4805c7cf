/*
 * Builds the reply that opens a scheduled transfer for changing: the lists to choose from, and the
 * values that are selected now. The order is looked up first, so a stopped or unknown one is
 * refused before anything is listed. Its kind of payee then picks an entry of KINDS, which names
 * the list that holds the payee and the types that go with it. The selected indexes have to agree
 * with those given out in the lists, or the selection would point at somebody else.
 */
import type {
  ChangeOffer,
  DebitAccount,
  Destination as Offered,
} from '../../../src/viewModels/moveMoney/SDTransferModel/replies'
import type { Call } from '../adapter'
import { billDestination, billersOf } from '../billers/billers'
import { currenciesOf, type Network } from '../branches'
import { cardDestination, cardTitle, creditCardsOf } from '../creditCards/cards'
import type { Customer } from '../customers'
import { dateText } from '../dates'
import { indexOf, ownAccounts } from '../ledger'
import { amountText, RUPEES } from '../money'
import { nameOf, payeesOf } from '../payees/payees'
import { scheduledOf } from '../schedules/schedules'
import type { Sent } from '../sparse'
import { networksTo } from '../transfers/destinations'
import { offer } from '../transfers/offers'
import { nextDay, type Destination as Paid, type PayeeType } from '../transfers/transfers'

/** How a change names the kinds of those who are paid. "XFR" is between own accounts, "PMT" everything else. */
export const KINDS = {
  SL: { toType: 'O', txnType: 'XFR', toAccountArrayName: 'toAccount1' },
  BN: { toType: 'P', txnType: 'PMT', toAccountArrayName: 'toAccount2' },
  BL: { toType: 'S', txnType: 'PMT', toAccountArrayName: 'toAccount3' },
  CC: { toType: 'C', txnType: 'PMT', toAccountArrayName: 'toAccount1' },
  ABN: { toType: 'A', txnType: 'PMT', toAccountArrayName: '' },
  ABL: { toType: 'H', txnType: 'PMT', toAccountArrayName: '' },
} satisfies Record<PayeeType, object>

/** The index of a payee or biller who is not registered: a change offers only the one that was scheduled. */
export const ADHOC_INDEX = '0'

/** Where whoever is paid stands in the lists of an offer. */
function indexIn(customer: Customer, { type, id, account }: Paid): string | undefined {
  // An order between own accounts that carries no account yields undefined, not an index.
  if (type === 'SL') return account && indexOf(customer, account)
  // A card's id goes out unchanged, so it has to equal the card.index under which the card is
  // listed.
  if (type === 'CC') return id
  const list: { id: string }[] = type === 'BN' ? payeesOf(customer) : billersOf(customer)
  // The position in the same array that numbers the offered payees or billers. One that has been
  // removed since gives "-1", which matches no entry.
  return String(list.findIndex(one => one.id === id))
}

/** Whom the customer can pay, the accounts that can pay them, and the scheduled transfer as it is now. */
export function offerChange(call: Call): Sent<ChangeOffer>[] {
  const { customer } = call.session
  const order = scheduledOf(call)
  const { to, from, schedule } = order
  const { txnType, toType, toAccountArrayName } = KINDS[to.type]
  // Payees who are not registered stand in no list, so an empty list name in KINDS is what marks
  // them. Giving such a kind a name would also turn off its adhocDetail.
  const isAdhoc = !toAccountArrayName
  // An unregistered payee keeps the one network of the order. An unregistered biller may have
  // none, and then both networks are offered, as for registered payees.
  const networks: Network[] = isAdhoc && to.network ? [to.network] : ['WIB', 'NFT']
  const { networkType, frequencyType, holidayList } = offer(call, ...networks)

  const accounts = ownAccounts(customer).map(({ accountIndex, ...account }) => ({
    index: String(accountIndex),
    ...account,
  }))
  // The payee's bank decides the network: the first one that networksTo gives for its IFSC is
  // taken.
  const payees = payeesOf(customer).map((payee, at): Sent<Offered> => ({
    index: String(at),
    accountNickName: nameOf(payee),
    accountNumber: payee.accountNumber,
    networkID: networksTo(payee.ifsc)[0],
  }))
  const offered = ({ name, accountNumber }: Paid, index: string): Sent<Offered> => ({
    index,
    accountNickName: name,
    accountNumber,
  })
  const billers = billersOf(customer).map((biller, at) => offered(billDestination(biller), String(at)))
  // The title replaces the name from cardDestination, so the spread has to come before it.
  const cards = creditCardsOf(customer).map(card =>
    offered({ ...cardDestination(card), name: cardTitle(card) }, card.index),
  )
  // Called once for each transaction type, so every account is listed twice: two accounts make
  // four entries, two with "XFR" and two with "PMT".
  const debits = (type: string): Sent<DebitAccount>[] =>
    accounts.map(({ accountNickName: _, ...account }) => ({ ...account, txnType: type }))

  // The selected values describe what is left of the schedule. The date is that of the next
  // payment, and of 4 payments with 1 tried, "3" remain. A single payment has an empty count, and
  // 0 days become an empty text. When the payee is registered, spreading false adds no
  // adhocDetail.
  return [
    {
      currencyOptions: currenciesOf(customer),
      networkType,
      frequencyType,
      holidayList,
      toAccount1: [
        ...accounts.map(account => ({ ...account, ...KINDS.SL })),
        ...cards.map(card => ({ ...card, ...KINDS.CC })),
      ],
      toAccount2: payees.map(payee => ({ ...payee, ...KINDS.BN })),
      toAccount3: billers.map(biller => ({ ...biller, ...KINDS.BL })),
      fromAccount1: [...debits('XFR'), ...debits('PMT')],
      selectedDetails: {
        selectedTxnCurrency: RUPEES,
        selectedTxnAmount: amountText(order.amount),
        selectedTxnDate: dateText(customer, nextDay(schedule)),
        selectedNetworkId: to.network,
        selectedFrequencyType: schedule.frequency,
        selectedEveryNdays: schedule.days ? String(schedule.days) : '',
        selectedHolidayCriteria: schedule.holidayRule,
        selectedNoOfInstallments:
          schedule.frequency === 'O' ? '' : String(schedule.payments - schedule.tried),
        selectedFromAccountIndex: indexOf(customer, from),
        selectedFromTxnType: txnType,
        selectedToAccountIndex: isAdhoc ? ADHOC_INDEX : indexIn(customer, to),
        selectedToTxnType: txnType,
        selectedToAccountArray: toAccountArrayName,
        selectedToType: toType,
        selectedRemarks: order.remarks,
        isAdhoc,
        ...(isAdhoc && {
          adhocDetail: { index: ADHOC_INDEX, txnType, toType, accountNickName: to.name },
        }),
      },
    },
  ]
}
