import type { AccountKind } from '../../src/viewModels/dashboard/customerInfo'
import { CLIENT_IDS } from '../activations'
import type { Terms } from './accounts/particulars'
import { withHistory } from './accounts/histories'
import type { Approval } from './authorisation'
import type { CurrencyCode } from './branches'
import type { Entry } from './ledger'
import { paise, type Paise } from './money'
import { sampleBillers, type Biller } from './payees/billers'
import { samplePayees, type Payee } from './payees/payees'
import type { ProofKind } from './proofs'
import type { ChallengeKind } from './signIn/stepUp'

export interface Account {
  kind: AccountKind
  product: string
  description: string
  number: string
  nickname: string
  balance: Paise
  /** What the statement shows, the latest last. */
  entries: Entry[]
  /** Of a deposit or a loan. */
  terms?: Terms
  mmid?: string
}

export interface Customer {
  userId: string
  password: string
  /** Answered instead of the password by a phone that is activated for this customer. */
  clientId?: string
  id: string
  name: string
  kind: 'retail' | 'corporate'
  accounts: Account[]
  /** Access codes of the menu entries that the customer may use. */
  menuOptions: string[]
  unreadMails: number
  lastSignIn: Date
  payees: Payee[]
  billers?: Biller[]
  /** User ids of those who approve what the company's users enter. */
  approvers?: { accountants: string[]; directors: string[] }
  /** Whom the company's users have asked to approve what, the latest last. */
  approvals?: Approval[]
  /** User ids of the other customers in whose name this one may bank. */
  linkedProfiles?: string[]
  /** Where it is not the bank's usual one. */
  datePattern?: string
  /** What the customer may pay in beside rupees. */
  foreignCurrencies?: CurrencyCode[]
  /** Replies come without their optional members. */
  isSparse?: boolean
  /** Signing in asks for a new password first. */
  hasExpiredPassword?: boolean
  /** Signing in asks for this as well. */
  stepUp?: ChallengeKind
  /** A transaction's own page asks for this as well. */
  secondProof?: ProofKind
  /** By the ids of their questions, when the customer has set them. */
  securityAnswers?: Record<string, string>
}

const MENU_OPTIONS = ['MBMOV', 'CPMNSS', 'MBRCRG', 'DTHRCRG', 'BPYMNT', 'BPSMNT']
/** Opens the pages that only show what the app could do. */
const SAMPLES = 'SAMPLES'

const PRODUCTS = {
  savings: { kind: 'OPR', product: 'SBA', description: 'Savings account' },
  current: { kind: 'OPR', product: 'CAA', description: 'Current account' },
  deposit: { kind: 'DEP', product: 'TDA', description: 'Term deposit' },
  loan: { kind: 'LON', product: 'LAA', description: 'Tractor loan' },
} as const

function account(product: keyof typeof PRODUCTS, number: string, nickname: string, balance: string): Account {
  return { ...PRODUCTS[product], number, nickname, balance: paise(balance), entries: [] }
}

/** The customers that the README names, as they are when the bank opens. */
export function sampleCustomers(): Customer[] {
  const common = () => ({
    kind: 'retail' as const,
    menuOptions: MENU_OPTIONS,
    unreadMails: 0,
    lastSignIn: new Date(Date.now() - 26 * 60 * 60 * 1000),
    payees: [],
  })
  return [
    {
      ...common(),
      userId: 'retail',
      password: 'Retail@123',
      clientId: CLIENT_IDS.retail,
      id: '100042317',
      name: 'Meera Pillai',
      unreadMails: 2,
      payees: samplePayees('retail'),
      billers: sampleBillers(),
      accounts: [
        withHistory('household', account('savings', '501004471926', 'Household', '48250.75')),
        withHistory('harvest', account('savings', '501004475538', 'Harvest', '125900.00')),
        account('current', '502001183340', 'Shop', '9075.20'),
        withHistory('deposit', account('deposit', '601000927715', 'School fees', '200000.00')),
        withHistory('loan', account('loan', '701000340082', '', '-312480.50')),
      ],
    },
    {
      ...common(),
      userId: 'company',
      password: 'Company@123',
      clientId: CLIENT_IDS.company,
      id: '200007754',
      name: 'Green Valley Dairy',
      kind: 'corporate',
      approvers: { accountants: ['suresh.menon', 'latha.das'], directors: ['anita.rao', 'vikram.joshi'] },
      payees: samplePayees('company'),
      accounts: [
        withHistory('dairy', account('current', '502007754001', 'Operations', '1840300.00')),
        withHistory('wages', account('current', '502007754002', 'Wages', '612000.40')),
      ],
    },
    {
      ...common(),
      userId: 'linked',
      password: 'Linked@123',
      id: '100049906',
      name: 'Devika Menon',
      linkedProfiles: ['company'],
      accounts: [withHistory('salary', account('savings', '501004990671', 'Salary', '61340.00'))],
    },
    {
      ...common(),
      userId: 'everything',
      password: 'Everything@123',
      id: '100052268',
      name: 'Nisha Varma',
      menuOptions: [...MENU_OPTIONS, SAMPLES],
      payees: samplePayees('retail'),
      billers: sampleBillers(),
      accounts: [
        withHistory('household', account('savings', '501005226801', 'Household', '73400.00')),
        account('current', '502005226802', 'Workshop', '18250.00'),
      ],
    },
    {
      ...common(),
      userId: 'expired',
      password: 'Expired@123',
      id: '100058801',
      name: 'Joseph Mathew',
      hasExpiredPassword: true,
      accounts: [account('savings', '501005880114', '', '3120.00')],
    },
    {
      ...common(),
      userId: 'stepup',
      password: 'Stepup@123',
      id: '100061190',
      name: 'Farida Khan',
      stepUp: 'SMS_OTP',
      secondProof: 'SMS_OTP',
      accounts: [account('savings', '501006119027', '', '15400.00')],
    },
    {
      ...common(),
      userId: 'questions',
      password: 'Questions@123',
      id: '100061233',
      name: 'Arjun Nair',
      stepUp: 'SECURITY_QUESTIONS',
      secondProof: 'SECURITY_QUESTIONS',
      accounts: [account('savings', '501006123345', '', '7650.90')],
    },
    {
      ...common(),
      userId: 'token',
      password: 'Token@123',
      id: '100061305',
      name: 'Kavita Reddy',
      stepUp: 'RSA_SECURE_ID',
      secondProof: 'RSA_SECURE_ID',
      accounts: [account('savings', '501006130518', '', '86400.00')],
    },
    {
      ...common(),
      userId: 'again',
      password: 'Again@123',
      id: '100061372',
      name: 'Thomas Kurian',
      stepUp: 'PASSWORD_CHALLENGE',
      secondProof: 'Transaction Password',
      accounts: [account('savings', '501006137263', '', '22980.40')],
    },
    {
      ...common(),
      userId: 'terms',
      password: 'Terms@123',
      id: '100061448',
      name: 'Lakshmi Iyer',
      stepUp: 'TERMS_AND_CONDITIONS',
      accounts: [account('savings', '501006144871', '', '5210.00')],
    },
    {
      ...common(),
      userId: 'newcomer',
      password: 'Newcomer@123',
      id: '100061519',
      name: 'Imran Sheikh',
      stepUp: 'SET_SECURITY_QUESTIONS',
      accounts: [account('savings', '501006151906', '', '1000.00')],
    },
    {
      ...common(),
      userId: 'sparse',
      password: 'Sparse@123',
      id: '100072604',
      name: 'Salim Rahman',
      datePattern: 'dd/MM/yyyy',
      foreignCurrencies: ['USD'],
      isSparse: true,
      payees: samplePayees('sparse'),
      accounts: [
        withHistory('salary', account('savings', '501007260413', '', '74210.00')),
        withHistory('harvest', account('savings', '501007260588', 'Farm', '98400.50')),
        withHistory('loan', account('loan', '701000726045', '', '-312480.50')),
      ],
    },
  ]
}
