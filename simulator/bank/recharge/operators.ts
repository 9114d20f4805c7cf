import {
  circlemaster,
  dthlist,
  PLANS_ONLY,
  serviceProvider,
} from '../../../src/viewModels/mobileRecharge/rechargeCodes'
import { Refusal } from '../adapter'

/** Whose numbers begin in this way live there. No others belong to a phone. */
const CIRCLES: Record<string, string> = { 9: 'Kerala', 8: 'Karnataka', 7: 'Tamilnadu', 6: 'Assam' }

/** Who has given out a number, and where. */
export function lookUpNumber(number = '') {
  const circle = circlemaster.find(({ city }) => city === CIRCLES[number[0] ?? ''])
  if (!circle || !/^\d{10}$/.test(number) || /^(\d)\1+$/.test(number)) {
    throw new Refusal('No phone has this number. Please check it.')
  }
  return { operator: serviceProvider[Number(number.slice(0, 4)) % serviceProvider.length]!, circle }
}

interface Plan {
  /** "PLAN10" */
  id: string
  amount: string
  days: string
  description: string
}

const plan = (amount: string, days: string, description: string): Plan => ({
  id: `PLAN${amount}`,
  amount,
  days,
  description,
})

/** Every operator sells the same. One of them sells only the first two kinds, and nothing else. */
const PLANS = {
  TopUp: [plan('10', '365', 'Talk time for 7 rupees'), plan('100', '365', 'Talk time for 82 rupees')],
  Recharge: [
    plan('199', '28', 'Unlimited calls and 1 GB a day'),
    plan('299', '28', 'Unlimited calls and 2 GB a day'),
    plan('666', '84', 'Unlimited calls and 1.5 GB a day'),
  ],
  SpecialTariffVoucher: [plan('23', '28', 'Calls in India for 1 paisa a second')],
  THREEGMobileData: [plan('48', '28', '3 GB'), plan('98', '28', '12 GB')],
  SMS: [plan('12', '10', '120 messages')],
  ISDPacks: [plan('149', '30', 'Calls to the Gulf for 6 rupees a minute')],
}

export function operatorPlans(operatorId: string | undefined) {
  const operator = serviceProvider.find(one => one.serviceProviderId === operatorId)
  if (!operator) throw new Refusal('Please choose an operator.')
  const { TopUp, Recharge } = PLANS
  const plans = operator.serviceProviderValue === PLANS_ONLY ? { TopUp, Recharge } : PLANS
  return { operator: operator.serviceProviderDesc, plans }
}

/** Whom a request to recharge a phone names: "AIRTEL PREPAID-2818-Kolkata-12". */
export function readOperator(biller = '') {
  const [, code, circle] = /^[^-]+-(\d+)-.+-(\d+)$/.exec(biller) ?? []
  const operator = serviceProvider.find(one => one.serviceProviderValue === code)
  const place = circlemaster.find(one => one.circle_id === circle)
  if (!operator || !place) throw new Refusal('Please choose an operator and a region.')
  return { operator, place }
}

export function readDishOperator(biller: string | undefined): string {
  const found = dthlist.find(({ Billarid }) => Billarid === biller)
  if (!found) throw new Refusal('Please choose an operator.')
  return found.operator
}

/** Refuses an amount for which the operator has no plan. */
export function checkPlan(code: string, planId: string | undefined, amount: string): void {
  if (code !== PLANS_ONLY) return
  const isRight = [...PLANS.TopUp, ...PLANS.Recharge].some(one => one.id === planId && one.amount === amount)
  if (!isRight) throw new Refusal('Please choose one of the plans of this operator.')
}
