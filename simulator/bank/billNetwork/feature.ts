/*
 * Turns requests of the app into reply records, under the service names that the adapters are
 * keyed by. A customer goes from categories to billers, then to the terms of one biller and to its
 * bill. Each request names its category or biller afresh, so these handlers keep nothing between
 * calls. Bills from the phone's component take another path, through the handlers of phoneBills.
 */
import dayjs from 'dayjs'
import type {
  Categories,
  FetchedBill,
  NetworkBillers,
} from '../../../src/viewModels/mobileRecharge/billReplies'
import { ONE_TIME_PASSWORD } from '../../activations'
import type { Call } from '../adapter'
import { CATEGORIES } from '../billers/directory'
import { dateText } from '../dates'
import type { Feature } from '../Feature'
import { shortMobileOf } from '../identity/people'
import { amountText, moneyText, paise, RUPEES, writtenMoney } from '../money'
import type { Sent } from '../sparse'
import { billFor, checkUnpaid, networkPaymentsOf } from './bills'
import { describeTerms, NETWORK_BILLERS, networkBillerOf, readCodes } from './directory'
import { accountsForBill, openComponent, payPhoneBill } from './phoneBills'

/**
 * The app gets the key as the id and the display name beside it. It is the name that listBillers
 * matches later.
 */
const listCategories = (): Sent<Categories>[] => [
  {
    categoryList: Object.entries(CATEGORIES).map(([billerCategoryId, billerCategory]) => ({
      billerCategoryId,
      billerCategory,
    })),
  },
]

/** The billers of a category, and which of them the customer has paid, the last one first. */
function listBillers({ session: { customer }, fields }: Call): Sent<NetworkBillers>[] {
  // Compares display names, not keys: "Electricity" gives PPS01 and NEB02, while "ELEC" gives an
  // empty list.
  const billerList = NETWORK_BILLERS.filter(({ category }) => CATEGORIES[category] === fields.category).map(
    ({ id, name }) => ({ billerNumber: id, billerName: name }),
  )
  // A Set keeps the first place of a repeated id, so the reversal has to come before it. Payments
  // to A, B and A again give A, B.
  const paid = new Set(
    networkPaymentsOf(customer)
      .map(({ billerId }) => billerId)
      .reverse(),
  )
  // Follows the order of the payments rather than that of the directory. A paid biller of another
  // category finds no match and drops out.
  const recentBillerList = [...paid].flatMap(id => billerList.filter(one => one.billerNumber === id))
  return [{ billerList, recentBillerList }]
}

const showBiller = ({ session, fields }: Call) => [
  describeTerms(networkBillerOf(fields.billerNumber), shortMobileOf(session.customer)),
]

const LATE_FEE = { ADD_DET1: 'Late fee after the due date', ADD_DET1_VAL: writtenMoney(paise('25')) }

/** What the biller asks for now. */
function fetchBill({ bank, session: { customer }, fields }: Call): Sent<FetchedBill>[] {
  const biller = networkBillerOf(fields.billerNumber)
  // The biller comes first, since its labels decide which fields are read and how each is checked.
  const bill = billFor(bank, biller, readCodes(biller, fields))
  const { number, amount, date, due } = bill
  // Without a bill number there is only an amount to tell, so the checks and details of a
  // presented bill are skipped.
  if (!number) return [{ AMOUNT_2: amountText(amount) }]
  checkUnpaid(bill)
  // The period is the month before the bill's date: a bill of 5 March 2025 is for "February 2025".
  return [
    {
      AMOUNT_2: amountText(amount),
      BILL_AMOUNT: moneyText(amount),
      BILL_DATE: dateText(customer, date),
      BILL_PERIOD: dayjs(date).subtract(1, 'month').format('MMMM YYYY'),
      BILL_DUE_DATE: dateText(customer, due),
      BILL_NUMBER: number,
      CUSTOMER_NAME: customer.name,
      ...LATE_FEE,
    },
  ]
}

/** The bill-payment network: its billers, and what they ask of their customers. */
export const billNetwork = {
  adapters: {
    BillCategoriesService: listCategories,
    NetworkBillersService: listBillers,
    NetworkBillerService: showBiller,
    NetworkBillService: fetchBill,
    PhoneBillsService: openComponent,
    PhoneBillAccountsService: accountsForBill,
    PhoneBillPaymentService: payPhoneBill,
  },
  optionalMembers: [
    'recentBillerList',
    'BILL_DATE',
    'BILL_PERIOD',
    'BILL_DUE_DATE',
    'BILL_NUMBER',
    'CUSTOMER_NAME',
    'BILL_AMOUNT',
    'ADD_DET1',
    'ADD_DET1_VAL',
    'CUSTOMER_ID',
    'BILLER_NAME',
  ],
  stubs({ ask }) {
    ask('NetworkBillersService', { category: 'Electricity' })
    ask('NetworkBillerService', { billerNumber: 'PPS01' })
    ask('NetworkBillService', { billerNumber: 'PPS01', field1: '1150048817301' })
    // The amount is in paise and has to equal the 19.99 rupees of the payment below, or readBill
    // refuses it.
    const bill = { paidAmount: 1999, transactionNumber: 'B1', billerName: 'Palakkad Public Library' }
    ask('PhoneBillAccountsService', { bill })
    const payment = { fromIndex: 0, currency: RUPEES, amount: '19.99', bill }
    // This only opens the challenge. The code in the next request is what carries the payment out.
    ask('PhoneBillPaymentService', payment)
    ask('SMSOTPStepupAuthenticatorService', { smsOTP: ONE_TIME_PASSWORD })
    // Now that it is paid, the bank tells of that.
    ask('PhoneBillPaymentService', payment)
  },
} satisfies Feature
