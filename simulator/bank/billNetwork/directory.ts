import type { BillerTerms } from '../../../src/viewModels/mobileRecharge/billReplies'
import { Refusal } from '../adapter'
import { CATEGORIES, PROVIDERS, type Provider } from '../billers/directory'
import { readCode } from '../billers/requests'
import { amountText, paise, type Paise } from '../money'
import type { Sent } from '../sparse'

/** How a provider takes money over the network. */
interface Terms {
  /** Whether it is asked for the bill before that is paid. */
  asks: 'MANDATORY' | 'OPTIONAL' | 'NOT_SUPPORTED'
  /** Takes another amount than that of the bill. */
  isAdhoc: boolean
  least: Paise
  most: Paise
}

const terms = (asks: Terms['asks'], isAdhoc: boolean, least: string, most: string): Terms => ({
  asks,
  isAdhoc,
  least: paise(least),
  most: paise(most),
})

const TERMS: Record<string, Terms> = {
  PPS01: terms('MANDATORY', false, '1', '50000'),
  NEB02: terms('OPTIONAL', true, '100', '25000'),
  NWW01: terms('MANDATORY', false, '1', '10000'),
  VGS01: terms('MANDATORY', false, '1', '5000'),
  GTC01: terms('OPTIONAL', true, '10', '20000'),
  SDT01: terms('NOT_SUPPORTED', true, '50', '5000'),
  MLI01: terms('MANDATORY', false, '1', '100000'),
}

/** The network takes no shorter number. */
const SHORTEST = 4

export type NetworkBiller = Provider & Terms

export const NETWORK_BILLERS: NetworkBiller[] = PROVIDERS.map(provider => ({
  ...provider,
  ...TERMS[provider.id]!,
}))

export const categoryName = ({ category }: Provider): string => CATEGORIES[category]

export function networkBillerOf(id: string | undefined): NetworkBiller {
  const found = NETWORK_BILLERS.find(one => one.id === id)
  if (!found) throw new Refusal('This biller is no longer on offer. Please choose another one.')
  return found
}

/** All that the biller knows the customer by, from the fields of a request: "field1" and so on. */
export function readCodes({ labels }: NetworkBiller, fields: Partial<Record<string, string>>): string[] {
  return labels.map((label, at) => {
    const code = readCode(label, fields[`field${at + 1}`])
    if (code.length >= SHORTEST) return code
    throw new Refusal(`Please check this: ${label.name}. It has ${SHORTEST} characters at least.`)
  })
}

export const describeTerms = (
  { labels, asks, isAdhoc, least, most }: NetworkBiller,
  mobile: string,
): Sent<BillerTerms> => ({
  BBPS_CUST_PARAMS_LIST: labels.map(({ name, type, size }) => ({
    custParamsStr: name,
    custParamsType: type,
    custParamsMinlength: String(SHORTEST),
    custParamsMaxlength: String(size),
  })),
  IS_ADHOC: String(isAdhoc),
  VERIFY_REQ: asks,
  MIN_AMOUNT: amountText(least),
  MAX_AMOUNT: amountText(most),
  CUSTOMER_ID: mobile,
})
