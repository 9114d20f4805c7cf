import type { AccountSummaryEntry } from '../../src/viewModels/dashboard/customerInfo'
import { CLIENT_IDS } from '../activations'
import { paise, type Paise } from './money'

export interface Account {
  kind: AccountSummaryEntry['mainAccountType']
  product: string
  description: string
  number: string
  nickname: string
  balance: Paise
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
  /** User ids of those who approve what the company's users enter. */
  approvers?: string[]
  /** Signing in asks for a new password first. */
  hasExpiredPassword?: boolean
  /** Signing in asks for this as well. */
  stepUp?: 'SMS_OTP' | 'SECURITY_QUESTIONS'
}

const MENU_OPTIONS = ['MBMOV', 'CPMNSS', 'MBRCRG', 'DTHRCRG', 'BPYMNT', 'BPSMNT']

const savings = (number: string, nickname: string, balance: string): Account => ({
  kind: 'OPR',
  product: 'SBA',
  description: 'Savings account',
  number,
  nickname,
  balance: paise(balance),
})

/** The customers that the README names, as they are when the bank opens. */
export function sampleCustomers(): Customer[] {
  const common = {
    kind: 'retail' as const,
    menuOptions: MENU_OPTIONS,
    unreadMails: 0,
    lastSignIn: new Date(Date.now() - 26 * 60 * 60 * 1000),
  }
  return [
    {
      ...common,
      userId: 'retail',
      password: 'Retail@123',
      clientId: CLIENT_IDS.retail,
      id: '100042317',
      name: 'Meera Pillai',
      unreadMails: 2,
      accounts: [
        savings('501004471926', 'Household', '48250.75'),
        savings('501004475538', 'Harvest', '125900.00'),
        {
          kind: 'OPR',
          product: 'CAA',
          description: 'Current account',
          number: '502001183340',
          nickname: 'Shop',
          balance: paise('9075.20'),
        },
        {
          kind: 'DEP',
          product: 'TDA',
          description: 'Term deposit',
          number: '601000927715',
          nickname: 'School fees',
          balance: paise('200000.00'),
        },
        {
          kind: 'LON',
          product: 'LAA',
          description: 'Tractor loan',
          number: '701000340082',
          nickname: '',
          balance: paise('-312480.50'),
        },
      ],
    },
    {
      ...common,
      userId: 'company',
      password: 'Company@123',
      clientId: CLIENT_IDS.company,
      id: '200007754',
      name: 'Green Valley Dairy',
      kind: 'corporate',
      approvers: ['anita.rao', 'vikram.joshi'],
      accounts: [
        {
          kind: 'OPR',
          product: 'CAA',
          description: 'Current account',
          number: '502007754001',
          nickname: 'Operations',
          balance: paise('1840300.00'),
        },
        {
          kind: 'OPR',
          product: 'CAA',
          description: 'Current account',
          number: '502007754002',
          nickname: 'Wages',
          balance: paise('612000.40'),
        },
      ],
    },
    {
      ...common,
      userId: 'expired',
      password: 'Expired@123',
      id: '100058801',
      name: 'Joseph Mathew',
      hasExpiredPassword: true,
      accounts: [savings('501005880114', '', '3120.00')],
    },
    {
      ...common,
      userId: 'stepup',
      password: 'Stepup@123',
      id: '100061190',
      name: 'Farida Khan',
      stepUp: 'SMS_OTP',
      accounts: [savings('501006119027', '', '15400.00')],
    },
    {
      ...common,
      userId: 'questions',
      password: 'Questions@123',
      id: '100061233',
      name: 'Arjun Nair',
      stepUp: 'SECURITY_QUESTIONS',
      accounts: [savings('501006123345', '', '7650.90')],
    },
  ]
}
