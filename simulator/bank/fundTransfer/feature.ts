/*
 * Serves a tabbed transfer page by translating its requests into the form that the shared transfer
 * code takes. A preview request is rewritten by `inUsualForm`, made into a transfer by
 * `prepareTransfer`, and handed to `askToAuthorise` under a kind such as 'own tab'. The submit
 * adapter of that tab is built with the same kind, so the two texts must stay equal and a preview
 * has to come before its submit. What fills the tabs comes from `offers`, and `stubs` gives an
 * example request for the rate and for each preview.
 */
import dayjs from 'dayjs'
import { dayParts, readDate } from '../../../src/utils/format/dates'
import type { TabResult } from '../../../src/viewModels/fundTransfer/replies'
import type { Adapter, Call } from '../adapter'
import { askToAuthorise, authorises } from '../authorisation'
import { currenciesOf, RATES } from '../branches'
import { cardDestination, creditCardOf } from '../creditCards/cards'
import { dateText, patternOf, today } from '../dates'
import type { Feature } from '../Feature'
import { moneyText, RUPEES } from '../money'
import { payeesOf } from '../payees/payees'
import type { Sent } from '../sparse'
import { destinations } from '../transfers/destinations'
import type { When } from '../transfers/orders'
import { prepareTransfer } from '../transfers/preview'
import type { Destination } from '../transfers/transfers'
import { FREQUENCY_CODES, ownTransfers, payments, toOtherBanks, toOwn, withinBank } from './offers'

const TERMS = [
  'Check the name and the account number. Money that was sent can’t be called back.',
  'A scheduled payment is made on its day if there is enough money in the account.',
  'You can stop a scheduled payment until the day before.',
].join('\n')

/**
 * The own tab lists accounts and credit cards together, so an index alone doesn't tell which is
 * meant: `toType` 'C' makes `toIndex` a card's.
 */
const toOwnEnd = (call: Call): Destination =>
  call.fields.toType === 'C'
    ? cardDestination(creditCardOf(call.session.customer, call.fields.toIndex))
    : destinations.own(call)

/** The page sends its own codes and one text for the day, and says only how often a payment is made. */
function inUsualForm(call: Call): { call: Call; when: When } {
  const { session, fields } = call
  const day = readDate(fields.paymentDate ?? '', patternOf(session.customer).toUpperCase())
  // Both fields must agree: a `scheduleType` of 'R' without `isScheduled` 'true' is judged by its
  // day alone.
  const isRepeating = fields.isScheduled === 'true' && fields.scheduleType === 'R'
  // Works on copies, so the caller's fields stay as the page sent them. Repeating is tested first,
  // so a monthly payment that starts today is 'repeating', not 'now'. Otherwise today gives 'now'
  // and another day 'once'. `frequencyType` '2' turns into 'M', and a missing or unknown code into
  // undefined.
  return {
    call: {
      ...call,
      fields: {
        ...fields,
        paymentDate: Object.values(dayParts(day)).join('-'),
        frequencyType: FREQUENCY_CODES[fields.frequencyType ?? ''],
      },
    },
    when: isRepeating ? 'repeating' : dayjs(day).isSame(today(), 'day') ? 'now' : 'once',
  }
}

const previews =
  (kind: string, destinationOf: (call: Call) => Destination): Adapter =>
  given => {
    const { call, when } = inUsualForm(given)
    const { preview, request } = prepareTransfer(call, destinationOf, when)
    const answer = (message: string): Sent<TabResult>[] => [{ message, status: 'SUCCESS' }]
    // `asked` takes the fields as they came, not the rewritten ones. The members after the spread
    // win over any of the same name in `request`.
    return askToAuthorise(call, { ...request, kind, answer, asked: given.fields }, preview)
  }

/** What one of the open tab's currency comes to. The other tabs have none. */
function tellRate({ session, fields }: Call) {
  // With `||`, a tab's empty currency is passed over in favour of the next one.
  const currency = fields.ownCurrency || fields.withinBankCurrency || fields.otherBankCurrency
  const known = currenciesOf(session.customer).find(one => one.currencyCode === currency)
  // A currency that the customer isn't offered is answered with the rupee rate, not refused.
  const code = known?.currencyCode ?? RUPEES
  return [{ exchangeRate: `1 ${code} = ${moneyText(RATES[code])}` }]
}

/** The older transfer page, whose kinds of transfer are tabs. */
export const fundTransfer = {
  adapters: {
    TabbedTransferService: call => [...ownTransfers(call), ...payments(call), ...withinBank(call)],
    OwnTransferDefinitionService: ownTransfers,
    PaymentDefinitionService: payments,
    TabbedSelfTransferInitService: toOwn,
    TabbedWithinBankTransferInitService: withinBank,
    TabbedOtherBankTransferInitService: toOtherBanks,

    TransferRateService: tellRate,
    TransferTermsService: () => [{ TermsAndCondition: TERMS }],

    TabbedSelfTransferPreviewService: previews('own tab', toOwnEnd),
    TabbedWithinBankTransferPreviewService: previews('payee tab', destinations.payee),
    TabbedOtherBankTransferPreviewService: previews('other bank tab', destinations.payee),
    TabbedSelfTransferSubmitService: authorises('own tab'),
    TabbedWithinBankTransferSubmitService: authorises('payee tab'),
    TabbedOtherBankTransferSubmitService: authorises('other bank tab'),
  },
  // Needs at least two payees, the first at this bank and the second at another.
  stubs({ customer, ask }) {
    const [atOurBank, elsewhere] = payeesOf(customer)
    const order = { fromIndex: 0, currency: RUPEES, amount: '250', paymentDate: dateText(customer) }
    ask('TransferRateService', { ownCurrency: RUPEES })
    // Without a `toType`, index 1 is looked up among the accounts, not the cards.
    ask('TabbedSelfTransferPreviewService', { ...order, toIndex: 1 })
    ask('TabbedWithinBankTransferPreviewService', {
      ...order,
      beneficiaryId: atOurBank!.accountNumber,
      networkId: 'WIB',
    })
    ask('TabbedOtherBankTransferPreviewService', {
      ...order,
      beneficiaryId: elsewhere!.accountNumber,
      networkId: 'NFT',
    })
  },
} satisfies Feature
