/*
 * Holds the fixed list of providers and the form of the numbers that each knows its customers by.
 * Registered billers and the bill network both build on these rows. Requests find a row by its id
 * and then read one code for each label, in the order given here.
 */
import { Refusal } from '../adapter'

/**
 * The bill network compares a requested category with these names, so a new wording here changes
 * what a request must send.
 */
export const CATEGORIES = {
  ELEC: 'Electricity',
  WATER: 'Water',
  GAS: 'Gas',
  PHONE: 'Telephone',
  TV: 'Television',
  INSURANCE: 'Insurance',
}
type Category = keyof typeof CATEGORIES

/** What the provider of a service knows its customers by. */
export interface Label {
  name: string
  type: 'numeric' | 'alphanumeric'
  /**
   * The greatest length, not an exact one. A registration takes a single character, while the bill
   * network asks for four at least.
   */
  size: number
}

/** Who can become a customer's biller. */
export interface Provider {
  /**
   * The bill network looks up its terms under the same id without a check, so a new provider needs
   * a row there too.
   */
  id: string
  category: Category
  name: string
  description: string
  /**
   * At least one, because the first code becomes the biller's consumer code. Their order ties them
   * to the fields label1, label2 and field1, field2.
   */
  labels: [Label, ...Label[]]
  /** Sends its bills to the bank, which can then pay them by itself. */
  presentsBills: boolean
}

const digits = (name: string, size: number): Label => ({ name, type: 'numeric', size })
const letters = (name: string, size: number): Label => ({ name, type: 'alphanumeric', size })

type Row = [id: string, category: Category, name: string, description: string, presentsBills: boolean]

const provider = ([id, category, name, description, presentsBills]: Row, ...labels: Provider['labels']) => ({
  id,
  category,
  name,
  description,
  presentsBills,
  labels,
})

export const PROVIDERS: Provider[] = [
  provider(
    ['PPS01', 'ELEC', 'Palakkad Power Supply', 'Homes and farms in Palakkad', true],
    digits('Consumer number', 13),
  ),
  provider(
    ['NEB02', 'ELEC', 'Nila Electricity Board', 'Ottapalam and Shoranur', true],
    digits('Consumer number', 13),
    letters('Section code', 4),
  ),
  provider(
    ['NWW01', 'WATER', 'Nila Water Works', 'Piped water along the Nila', false],
    letters('Connection number', 8),
  ),
  provider(
    ['VGS01', 'GAS', 'Valley Gas Service', 'Cylinders and piped gas', true],
    digits('Customer ID', 10),
    digits('Dealer number', 6),
    letters('Area code', 5),
  ),
  provider(
    ['GTC01', 'PHONE', 'Ghat Telecom', 'Landline and broadband', true],
    digits('Telephone number with area code', 11),
    letters('Account number', 10),
  ),
  provider(['SDT01', 'TV', 'Sahya Dish TV', 'Satellite television', false], digits('Smart card number', 11)),
  provider(
    ['MLI01', 'INSURANCE', 'Malabar Life Insurance', 'Life and cattle insurance', true],
    letters('Policy number', 12),
  ),
]

/**
 * Hands out the very object in the list, which lets callers compare providers by identity. A
 * missing id matches nothing and is refused like an unknown one.
 */
export function providerOf(id: string | undefined): Provider {
  const found = PROVIDERS.find(one => one.id === id)
  if (!found) throw new Refusal('This biller is no longer on offer. Please choose another one.')
  return found
}
