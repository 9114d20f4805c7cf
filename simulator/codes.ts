/** Sample QR codes. The simulated phone offers them to its scanner, and each is a picture at /codes/<name>.gif. */
import { OTHER_BANKS, OWN_BANK } from './bank/branches'
import { RUPEES } from './bank/money'

type Fields = [tag: string, value: string][]

const written = (fields: Fields) =>
  fields.map(([tag, value]) => `${tag}${String(value.length).padStart(2, '0')}${value}`).join('')

/** CRC-16 with the polynomial 0x1021, as every merchant's code ends with it. */
function checksum(text: string): string {
  let sum = 0xffff
  for (const character of text) {
    sum ^= character.charCodeAt(0) << 8
    for (let bit = 0; bit < 8; bit++) sum = ((sum << 1) ^ (sum & 0x8000 ? 0x1021 : 0)) & 0xffff
  }
  return sum.toString(16).toUpperCase().padStart(4, '0')
}

interface Merchant {
  name: string
  /** The IFSC and the number. */
  account: string
  category: string
  /** Tags that stand between the currency and the country, such as the amount. */
  payment?: Fields
  /** What the payment is known by. The customer fills in "***". */
  data: Fields
}

function codeOf({ name, account, category, payment = [], data }: Merchant): string {
  const text = written([
    ['00', '01'],
    ['01', '11'],
    ['06', '6071940010000318'],
    ['08', account],
    ['52', category],
    ['53', '356'],
    ...payment,
    ['58', 'IN'],
    ['59', name],
    ['60', 'Palakkad'],
    ['61', '678001'],
    ['62', written(data)],
  ])
  return `${text}6304${checksum(`${text}6304`)}`
}

const seedShop = codeOf({
  name: 'Palakkad Seed Shop',
  account: `${OTHER_BANKS[0]!.bankValue}11860045901`,
  category: '5261',
  payment: [['54', '245.50']],
  data: [
    ['01', 'PSS-1182'],
    ['07', 'T02'],
  ],
})

export const CODES = {
  fixedAmount: seedShop,
  openAmount: codeOf({
    name: 'Green Valley Dairy',
    account: `${OWN_BANK.bankValue}502007754001`,
    category: '5451',
    data: [
      ['03', 'Market Road'],
      ['08', '***'],
    ],
  }),
  tip: codeOf({
    name: 'Nila Tea House',
    account: `${OTHER_BANKS[1]!.bankValue}40220918376`,
    category: '5812',
    payment: [['55', '01']],
    data: [['04', '***']],
  }),
  cutShort: seedShop.slice(0, -30),
  /** One of the app's own, which fills the payment of a bill. */
  bill: JSON.stringify({
    billPayment: {
      billerName: 'Palakkad Power Supply',
      billerIndex: 'PPS01',
      billerAmount: '640.00',
      billerCurrency: RUPEES,
      billerCode0: '1156204418830',
    },
  }),
}

export type CodeName = keyof typeof CODES
