import type { BillerDetails, CategoriesRecord, DetailsRecord } from '../../../src/viewModels/payee/replies'
import { Refusal, type Call } from '../adapter'
import type { Sent } from '../sparse'
import { perCustomer } from '../state'

export interface Biller extends Sent<BillerDetails> {
  billerIndex: string
  billerName: string
  billerNickName: string
}

export const billersOf = perCustomer<Biller[]>(() => [])

const CATEGORIES = {
  ELEC: 'Electricity',
  WATER: 'Water',
  GAS: 'Gas',
  PHONE: 'Telephone',
  TV: 'Television',
  INSURANCE: 'Insurance',
}

export const sampleBillers = (): Biller[] => [
  {
    billerIndex: '71',
    billerName: 'Palakkad Power Supply',
    billerNickName: 'Home Power',
    billerType: CATEGORIES.ELEC,
    billerSubscriptionDate: '2024-06-12',
    billerConsumerCode: '1165420038817',
    autoPayRequired: 'Yes',
    billerPayMode: 'Up to a limit',
    billerLimitAmount: '2500.00 INR',
    billerDebitAccount: '501004471926',
  },
  {
    billerIndex: '72',
    billerName: 'Nila Water Works',
    billerNickName: 'Water',
    billerType: CATEGORIES.WATER,
    billerSubscriptionDate: '2025-02-03',
    billerConsumerCode: 'W2204519',
    autoPayRequired: 'No',
  },
]

export function showBiller({ session, fields }: Call): Sent<DetailsRecord>[] {
  const billerDetails = billersOf(session.customer).find(biller => biller.billerIndex === fields.billerIndex)
  if (!billerDetails) throw new Refusal('This biller is not in your list.')
  return [{ billerDetails }]
}

export const listCategories = (): CategoriesRecord[] => [
  { businessCategoryList: Object.entries(CATEGORIES).map(([value, content]) => ({ value, content })) },
]
