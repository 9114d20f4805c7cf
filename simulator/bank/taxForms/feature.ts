/*
 * Puts the tax declaration and the signed statement requests together as one feature, and adds a
 * customer with a deposit to try them on. That customer's birthday is set in `samples`, apart from
 * the account data, because it belongs to the details that `detailsOf` keeps.
 */
import { withHistory } from '../accounts/histories'
import { authorises } from '../authorisation'
import { account, newCustomer } from '../customers'
import type { Feature } from '../Feature'
import { detailsOf } from '../identity/people'
import { askToDeclare, offerForm, tellCustomer } from './declarations'
import { listCustomers, signRequest } from './statements'

export const taxForms = {
  adapters: {
    Form15CustomerService: tellCustomer,
    Form15InitService: offerForm,
    Form15PreviewService: askToDeclare,
    Form15SubmitService: authorises('form15'),

    TaxCreditCustomersService: listCustomers,
    TaxCreditSignService: signRequest,
  },

  customers: () => [
    newCustomer({
      userId: 'senior',
      password: 'Senior@123',
      id: '100067184',
      name: 'Kamala Nair',
      accounts: [
        withHistory('household', account('savings', '501006718402', 'Pension', '38640.00')),
        withHistory('landSale', account('deposit', '601000921846', 'Retirement', '800000.00')),
      ],
    }),
  ],
  samples(bank) {
    // On 1 April 2025 this makes an age of 66, so `formOf` picks form H.
    detailsOf(bank.customer('senior')).birthday = '1958-07-19'
  },

  stubs({ ask, signIn }) {
    const [{ form26CustList }] = ask('TaxCreditCustomersService') as ReturnType<typeof listCustomers>
    // Uses the ID and number that the call before has given out; a made-up pair would be refused.
    ask('TaxCreditSignService', form26CustList[0])
    const declaration = { assessmentYear: '', totalIncome: '240000', otherForms: 1, otherIncome: '5000' }
    ask('Form15InitService')
    ask('Form15PreviewService', declaration)
    // The second round needs this customer, since `deduction80C` is read for form H alone.
    signIn('senior')
    ask('Form15CustomerService')
    ask('Form15InitService')
    ask('Form15PreviewService', { ...declaration, deduction80C: '50000' })
  },
} satisfies Feature
