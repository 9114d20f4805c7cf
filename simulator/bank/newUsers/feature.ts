import { ONE_TIME_PASSWORD } from '../../activations'
import type { Feature } from '../Feature'
import { cardsOf } from '../identity/cards'
import { prospectsOf } from '../identity/people'
import { begin, sendNewCode, takeCard, takeCode, takePasswords } from './newUser'

/** Those who come to the app with an account, a user ID, or an earlier request. */
export const newUsers = {
  adapters: {
    NewUserAccountService: { open: begin },
    NewUserCodeService: { open: takeCode },
    NewUserNewCodeService: { open: sendNewCode },
    NewUserCardService: { open: takeCard },
    NewUserPasswordsService: { open: takePasswords },
  },

  stubs({ bank, ask }) {
    const prospect = prospectsOf(bank)[0]!
    const { number, pin } = cardsOf(prospect).find(({ kind }) => kind === 'DEBIT')!
    const [card1, card2, card3, card4] = number.match(/\d{4}/g)!
    ask('NewUserAccountService', { accountId: prospect.id })
    ask('NewUserNewCodeService', { custId: prospect.id })
    ask('NewUserCodeService', { otp: ONE_TIME_PASSWORD })
    ask('NewUserCardService', { card1, card2, card3, card4, pin })
    ask('NewUserPasswordsService', { loginPassword: 'Monsoon@24', transactionPassword: 'Harvest@24' })
  },
} satisfies Feature
