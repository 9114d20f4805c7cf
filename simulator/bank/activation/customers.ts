import { withHistory } from '../accounts/histories'
import { account, newCustomer, type Customer } from '../customers'

/** Who has signed in with a password so far, and who has on other phones. */
export const customers = (): Customer[] => [
  newCustomer({
    userId: 'newphone',
    password: 'Newphone@123',
    id: '100065014',
    name: 'Leela Joseph',
    accounts: [withHistory('salary', account('savings', '501006501408', 'Salary', '38200.00'))],
  }),
  newCustomer({
    userId: 'phones',
    password: 'Phones@123',
    id: '100065176',
    name: 'Harish Pai',
    accounts: [withHistory('household', account('savings', '501006517622', 'Household', '52640.30'))],
  }),
]
