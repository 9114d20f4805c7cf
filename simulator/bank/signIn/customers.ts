import { withHistory } from '../accounts/histories'
import { account, newCustomer, type Customer } from '../customers'

/** One for each thing that can come between the password and the dashboard. */
export const customers = (): Customer[] => [
  newCustomer({
    userId: 'linked',
    password: 'Linked@123',
    id: '100049906',
    name: 'Devika Menon',
    accounts: [withHistory('salary', account('savings', '501004990671', 'Salary', '61340.00'))],
  }),
  newCustomer({
    userId: 'expired',
    password: 'Expired@123',
    id: '100058801',
    name: 'Joseph Mathew',
    hasExpiredPassword: true,
    accounts: [account('savings', '501005880114', '', '3120.00')],
  }),
  newCustomer({
    userId: 'stepup',
    password: 'Stepup@123',
    id: '100061190',
    name: 'Farida Khan',
    stepUp: 'SMS_OTP',
    secondProof: 'SMS_OTP',
    accounts: [account('savings', '501006119027', '', '15400.00')],
  }),
  newCustomer({
    userId: 'questions',
    password: 'Questions@123',
    id: '100061233',
    name: 'Arjun Nair',
    stepUp: 'SECURITY_QUESTIONS',
    secondProof: 'SECURITY_QUESTIONS',
    accounts: [account('savings', '501006123345', '', '7650.90')],
  }),
  newCustomer({
    userId: 'token',
    password: 'Token@123',
    id: '100061305',
    name: 'Kavita Reddy',
    stepUp: 'RSA_SECURE_ID',
    secondProof: 'RSA_SECURE_ID',
    accounts: [account('savings', '501006130518', '', '86400.00')],
  }),
  newCustomer({
    userId: 'again',
    password: 'Again@123',
    id: '100061372',
    name: 'Thomas Kurian',
    stepUp: 'PASSWORD_CHALLENGE',
    secondProof: 'Transaction Password',
    accounts: [account('savings', '501006137263', '', '22980.40')],
  }),
  newCustomer({
    userId: 'terms',
    password: 'Terms@123',
    id: '100061448',
    name: 'Lakshmi Iyer',
    stepUp: 'TERMS_AND_CONDITIONS',
    accounts: [account('savings', '501006144871', '', '5210.00')],
  }),
  newCustomer({
    userId: 'newcomer',
    password: 'Newcomer@123',
    id: '100061519',
    name: 'Imran Sheikh',
    stepUp: 'SET_SECURITY_QUESTIONS',
    accounts: [account('savings', '501006151906', '', '1000.00')],
  }),
]
