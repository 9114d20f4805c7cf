import { ONE_TIME_PASSWORD } from '../../activations'
import { choiceOf } from '../channels/channels'
import { account, newCustomer } from '../customers'
import type { Feature } from '../Feature'
import { cardsOf } from '../identity/cards'
import { prospectsOf } from '../identity/people'
import { sendCode, takePassword, takeUserId } from './existingUser'
import { begin, takeCard, takeCode, takePasswords } from './newUser'

/** Those who come to the app with an account, a user ID, or an earlier request. */
export const newUsers = {
  adapters: {
    NewUserAccountService: { open: begin },
    NewUserCodeService: { open: takeCode },
    NewUserCardService: { open: takeCard },
    NewUserPasswordsService: { open: takePasswords },

    ExistingUserIdService: { open: takeUserId },
    ExistingUserPasswordService: { open: takePassword },
    ExistingUserOfferService: { open: sendCode },
  },

  customers: () => [
    newCustomer({
      userId: 'internet',
      password: 'Internet@123',
      id: '100064279',
      name: 'Kavita Shah',
      accounts: [account('savings', '501006427918', '', '36150.00')],
    }),
    newCustomer({
      userId: 'mill',
      password: 'Mill@123',
      id: '200008213',
      name: 'Periyar Rice Mill',
      kind: 'corporate',
      accounts: [account('current', '502008213003', '', '905400.00')],
    }),
  ],
  samples(bank) {
    for (const userId of ['internet', 'mill']) choiceOf(bank.customer(userId)).channels = ['I']
  },

  stubs({ bank, ask }) {
    const otp = ONE_TIME_PASSWORD
    const { userId, password } = bank.customer('internet')
    ask('ExistingUserIdService', { userId })
    ask('ExistingUserPasswordService', { password })
    ask('ExistingUserOfferService')
    ask('NewUserCodeService', { otp })

    const prospect = prospectsOf(bank)[0]!
    const { number, pin } = cardsOf(prospect).find(({ kind }) => kind === 'DEBIT')!
    const [card1, card2, card3, card4] = number.match(/\d{4}/g)!
    ask('NewUserAccountService', { accountId: prospect.id })
    ask('NewUserCodeService', { otp })
    ask('NewUserCardService', { card1, card2, card3, card4, pin })
    ask('NewUserPasswordsService', { loginPassword: 'Monsoon@24', transactionPassword: 'Harvest@24' })
  },
} satisfies Feature
