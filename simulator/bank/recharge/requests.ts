/*
 * Answers the requests of a recharge, from the accounts, operators and plans on offer to the
 * history. A preview reads the amount and the target, builds one order, checks it and hands it on
 * to be authorised; money moves only when that order is carried out. The way that is written into
 * the order, one of WAYS, is also how the history later tells recharges from other payments.
 */
import type { ResponseRecord } from '../../../src/utils/connection/messages'
import type { RechargeHistory } from '../../../src/viewModels/mobileRecharge/Recharges'
import type { RechargePlans } from '../../../src/viewModels/mobileRecharge/Plans'
import type { LookUp, RechargeOffer } from '../../../src/viewModels/mobileRecharge/RechargeForm'
import { circlemaster } from '../../../src/viewModels/mobileRecharge/rechargeCodes'
import { Refusal, type Call, type Fields } from '../adapter'
import { askToAuthorise } from '../authorisation'
import { dateText, readDayFirstPeriod } from '../dates'
import { shortMobileOf } from '../identity/people'
import { accountOf, accountsOf, ownAccounts } from '../ledger'
import { amountText, moneyText, paise, RUPEES, typedPaise, writtenMoney } from '../money'
import type { Sent } from '../sparse'
import { matterOf, transfersOf, type Order } from '../transfers/transfers'
import { checkPlan, lookUpNumber, operatorPlans, readDishOperator, readOperator } from './operators'

/** As statements call them. */
const WAYS = { mobile: 'Mobile recharge', dish: 'DTH recharge' }
/** The category of a request for satellite television. */
const DISHES = '000011'
/**
 * Both limits are allowed themselves: 1 and 50000 pass, while 0.99 and 50000.01 are refused.
 */
const [LEAST, MOST] = [paise('1'), paise('50000')]

export const offerAccounts = ({ session }: Call): Sent<RechargeOffer>[] => [
  { fromAccountsList: ownAccounts(session.customer) },
]

/**
 * The answer follows from the digits alone, so a number gets the same operator each time: for
 * 9847012345 the 9 gives Kerala, and 9847 modulo the number of operators picks the operator.
 */
export function findOperator({ fields }: Call): Sent<LookUp>[] {
  const { operator, circle } = lookUpNumber(fields.mobileNumber)
  const RechargeDetails = { operatorName: operator.serviceProviderDesc, circleName: circle.city_desc }
  return [{ DATA: { RechargeDetails } }]
}

export function listPlans({ fields }: Call): Sent<RechargePlans>[] {
  const { operator, plans } = operatorPlans(fields.operator)
  const place = circlemaster.find(one => one.circle_id === fields.circle)
  if (!place) throw new Refusal('Please choose a region.')
  // The keys of a plan depend on its kind. A top-up of 10 becomes rechargeAmout '10' with
  // rec_plan_id 'PLAN10', while the SMS pack of 12 becomes rechargeAmount '12' with a
  // rechargeDescription and no plan id. Both carry the days as validity.
  const RechargeCategoryList = Object.fromEntries(
    Object.entries(plans).map(([kind, list]) => [
      kind,
      list.map(({ id, amount, days: validity, description }) =>
        ['TopUp', 'Recharge'].includes(kind)
          ? { rechargeAmout: amount, rec_plan_id: id, description, validity }
          : { rechargeAmount: amount, rechargeDescription: description, validity },
      ),
    ]),
  )
  const RechargeDetails = { operatorName: operator, circleName: place.city, RechargeCategoryList }
  return [{ DATA: { RechargeDetails } }]
}

/** What is recharged, by the category of the request. */
function readTarget({ billerCategory, billerId, number = '', planId, amount = '' }: Fields) {
  // Dishes go first because their biller IDs are looked up whole in a list of their own, and their
  // subscriber numbers of 8 to 12 digits would fail the rules for phones. They have no circle or
  // mode to repeat.
  if (billerCategory === DISHES) {
    const name = readDishOperator(billerId)
    if (!/^\d{8,12}$/.test(number)) throw new Refusal(`${name} does not know this subscriber ID.`)
    return { name, number, way: WAYS.dish, details: { serviceProvider: name } }
  }
  const { operator, place } = readOperator(billerId)
  // Called only for its refusal. The operator and region come from the biller ID, which the
  // customer may have chosen, and not from the digits.
  lookUpNumber(number)
  // Compares the amount as text, as it was typed: PLAN199 goes with '199'.
  checkPlan(operator.serviceProviderValue, planId, amount)
  const name = operator.serviceProviderDesc
  const details = { serviceProvider: name, circle: place.city, rechargeMode: 'Prepaid' }
  return { name, number, way: WAYS.mobile, details }
}

export function askToRecharge(call: Call): ResponseRecord[] {
  const { bank, session, fields } = call
  const { customer } = session
  const amount = typedPaise(fields.amount ?? '')
  // Stands before the target is read, so a wrong amount is the first thing that the customer hears
  // of.
  if (fields.currency !== RUPEES || amount < LEAST || amount > MOST)
    throw new Refusal(`A recharge is from ${writtenMoney(LEAST)} to ${writtenMoney(MOST)}.`)
  const { name, number, way, details } = readTarget(fields)
  const from = accountOf(customer, 'OPR', fields.fromIndex)
  // The way stays with the payment, and rechargesOf finds it again by this text.
  const to = { type: 'ABL', name, accountNumber: number, way } as const
  const order: Order = { payer: customer, from, to, amount, remarks: fields.remarks ?? '' }
  // An order that fails here is refused before the customer is asked for an OTP.
  transfersOf(bank).check(order)
  return askToAuthorise(
    call,
    {
      kind: 'recharge',
      auth: 'SMS OTP',
      matter: matterOf(order),
      // Pays the very order that was checked and shown, not fields that are read anew from a later
      // request.
      carryOut() {
        const { reference } = transfersOf(bank).pay(order)
        return `${number} is recharged with ${writtenMoney(amount)}. Your reference number is ${reference}.`
      },
      answer: adhocTransferResponse => [{ adhocTransferResponse }],
    },
    {
      mobileNo: number,
      entryAmt: amountText(amount),
      homeCurrency: RUPEES,
      debitAccount: from.number,
      ...details,
    },
  )
}

/** The recharges that were made here, and those that the statements tell of: the latest first. */
function rechargesOf({ bank, session: { customer } }: Call) {
  // Payments of the whole bank are in one list, so the payer is compared too. A payment without a
  // way counts as '', which is none of WAYS.
  const made = transfersOf(bank)
    .payments.filter(({ payer, to }) => payer === customer && Object.values(WAYS).includes(to.way ?? ''))
    .map(({ at, amount, to }) => ({ at, amount, number: to.accountNumber, name: to.name }))
  // An entry of a statement doesn't tell which phone was recharged, so the customer's own number
  // and its operator stand in for it. This lookup runs even when there are no such entries, and
  // throws for a number that lookUpNumber refuses: every customer who asks for the history needs a
  // valid one.
  const number = shortMobileOf(customer)
  const name = lookUpNumber(number).operator.serviceProviderDesc
  // Only phone recharges are taken from the statements. Money that leaves an account is negative
  // there, and turning the sign makes these amounts match those of the payments.
  const earlier = accountsOf(customer, 'OPR')
    .flatMap(account => account.entries)
    .filter(({ remarks }) => remarks === WAYS.mobile)
    .map(({ at, amount }) => ({ at, amount: -amount, number, name }))
  return [...made, ...earlier].sort((one, other) => other.at.getTime() - one.at.getTime())
}

/** All recharges, or those of a period. */
export function listRecharges(call: Call): Sent<RechargeHistory>[] {
  const { includes } = readDayFirstPeriod(call.fields)
  return [
    {
      TransactionList: rechargesOf(call)
        .filter(({ at }) => includes(at))
        .map(({ at, amount, number, name }) => ({
          TransactionDate: dateText(call.session.customer, at),
          TotalAmount: moneyText(amount),
          TransactionStatus: 'Successful',
          DestinationAccountId: number,
          BillerName: name,
        })),
    },
  ]
}
