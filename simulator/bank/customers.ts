import type { AccountKind } from '../../src/viewModels/dashboard/customerInfo'
import { CLIENT_IDS } from '../activations'
import { withHistory } from './accounts/histories'
import type { CurrencyCode } from './branches'
import type { PasswordName } from './identity/passwords'
import type { Entry } from './ledger'
import { paise, type Paise } from './money'
import { TRANSACTION_PASSWORD, type ProofKind } from './proofs'
import type { ChallengeKind } from './signIn/stepUp'

/** What a feature knows of an account is `perAccount`, in its own folder. */
export interface Account {
  kind: AccountKind
  product: string
  description: string
  number: string
  nickname: string
  balance: Paise
  /** The customer doesn't want to see it in the app. */
  isLeftOut?: boolean
  /** A deposit that has been paid back. Its statement stays with the bank. */
  isClosed?: boolean
  /** What the statement shows, the latest last. */
  entries: Entry[]
}

/** Who somebody is, and how they prove it. What a feature knows of them is `perCustomer`, in its own folder. */
export interface Customer {
  /** Empty until the customer has registered for the app. */
  userId: string
  password: string
  transactionPassword: string
  /** Answered instead of the password by a phone that is activated for this customer. */
  clientId?: string
  id: string
  name: string
  kind: 'retail' | 'corporate'
  accounts: Account[]
  /** Access codes of the menu entries that the customer may use. The bank gives them when it enrols one. */
  menuOptions: string[]
  lastSignIn: Date
  /** Who signs in for a company, and has no accounts of their own here. */
  worksFor?: Customer
  /** Master IDs of those who approve what the company's users enter. */
  approvers?: { accountants: string[]; directors: string[] }
  /** Where it is not the bank's usual one. */
  datePattern?: string
  /** What the customer may pay in beside rupees. */
  foreignCurrencies?: CurrencyCode[]
  /** Replies come without their optional members. */
  isSparse?: boolean
  /** Signing in asks for new ones first. */
  expired?: PasswordName[]
  /** Signing in asks for this as well. */
  stepUp?: ChallengeKind
  /** A transaction's own page asks for this as well. */
  secondProof?: ProofKind
  /** By the ids of their questions, when the customer has set them. */
  securityAnswers?: Record<string, string>
}

const PRODUCTS = {
  savings: { kind: 'OPR', product: 'SBA', description: 'Savings account' },
  current: { kind: 'OPR', product: 'CAA', description: 'Current account' },
  deposit: { kind: 'DEP', product: 'TDA', description: 'Fixed deposit' },
  recurring: { kind: 'DEP', product: 'RDA', description: 'Recurring deposit' },
  loan: { kind: 'LON', product: 'LAA', description: 'Tractor loan' },
  housingLoan: { kind: 'LON', product: 'HLN', description: 'Home loan' },
  carLoan: { kind: 'LON', product: 'CAR', description: 'Car loan' },
  educationLoan: { kind: 'LON', product: 'EDU', description: 'Education loan' },
} as const

export function account(
  product: keyof typeof PRODUCTS,
  number: string,
  nickname: string,
  balance: string,
): Account {
  return { ...PRODUCTS[product], number, nickname, balance: paise(balance), entries: [] }
}

export const newCustomer = (
  details: Pick<Customer, 'userId' | 'password' | 'id' | 'name' | 'accounts'> & Partial<Customer>,
): Customer => ({
  kind: 'retail',
  transactionPassword: TRANSACTION_PASSWORD,
  menuOptions: [],
  lastSignIn: new Date(Date.now() - 26 * 60 * 60 * 1000),
  ...details,
})

/**
 * The customers whom all features share, as they are when the bank opens. `saver` has hardly anything, and `twins` two of
 * everything, which only their numbers tell apart.
 */
export function sampleCustomers(): Customer[] {
  return [
    newCustomer({
      userId: 'retail',
      password: 'Retail@123',
      clientId: CLIENT_IDS.retail,
      id: '100042317',
      name: 'Meera Pillai',
      accounts: [
        withHistory('household', account('savings', '501004471926', 'Household', '48250.75')),
        withHistory('harvest', account('savings', '501004475538', 'Harvest', '125900.00')),
        account('current', '502001183340', 'Shop', '9075.20'),
        withHistory('deposit', account('deposit', '601000927715', 'School fees', '200000.00')),
        withHistory('landSale', account('deposit', '601000914402', 'Land sale', '800000.00')),
        withHistory('loan', account('loan', '701000340082', '', '-312480.50')),
        withHistory('house', account('housingLoan', '701000341529', 'House', '-2500000.00')),
        withHistory('studies', account('educationLoan', '701000342816', 'Studies', '-600000.00')),
      ],
    }),
    newCustomer({
      userId: 'company',
      password: 'Company@123',
      clientId: CLIENT_IDS.company,
      id: '200007754',
      name: 'Green Valley Dairy',
      kind: 'corporate',
      approvers: { accountants: ['suresh.menon', 'latha.das'], directors: ['anita.rao', 'vikram.joshi'] },
      accounts: [
        withHistory('dairy', account('current', '502007754001', 'Operations', '1840300.00')),
        withHistory('wages', account('current', '502007754002', 'Wages', '612000.40')),
      ],
    }),
    newCustomer({
      userId: 'everything',
      password: 'Everything@123',
      clientId: CLIENT_IDS.everything,
      id: '100052268',
      name: 'Nisha Varma',
      foreignCurrencies: ['USD'],
      accounts: [
        withHistory('household', account('savings', '501005226801', 'Household', '73400.00')),
        account('current', '502005226802', 'Workshop', '18250.00'),
      ],
    }),
    newCustomer({
      userId: 'saver',
      password: 'Saver@123',
      id: '100081937',
      name: 'Devika Nair',
      accounts: [withHistory('deposit', account('deposit', '601000819370', 'Wedding', '150000.00'))],
    }),
    newCustomer({
      userId: 'twins',
      password: 'Twins@123',
      clientId: CLIENT_IDS.twins,
      id: '100090016',
      name: 'Farid Khan',
      accounts: [
        withHistory('household', account('savings', '501009001477', 'Savings', '32000.00')),
        withHistory('salary', account('savings', '501009101477', 'Savings', '56000.00')),
      ],
    }),
    newCustomer({
      userId: 'sparse',
      password: 'Sparse@123',
      id: '100072604',
      name: 'Salim Rahman',
      datePattern: 'dd/MM/yyyy',
      foreignCurrencies: ['USD'],
      isSparse: true,
      accounts: [
        withHistory('salary', account('savings', '501007260413', '', '74210.00')),
        withHistory('harvest', account('savings', '501007260588', 'Farm', '98400.50')),
        withHistory('loan', account('loan', '701000726045', '', '-312480.50')),
      ],
    }),
  ]
}
