/*
 * Ties the requests for new passwords, bound phones and forgotten user IDs to what answers them,
 * and adds a customer for whom binding matters. Requests under open serve people who have not
 * signed in; the Own ones belong to a session that has. Both ways share sendCode and takeCode, but
 * only the first also asks for the card. The steps of a journey must come in order, and the stubs
 * follow it.
 */
import { ONE_TIME_PASSWORD } from '../../activations'
import { account, newCustomer } from '../customers'
import type { Feature } from '../Feature'
import { boxesOf, cardsOf } from '../identity/cards'
import { STRENGTH } from '../identity/rules'
import {
  bindPhone,
  sendCode,
  takeCard,
  takeCode,
  takeOwnPasswords,
  takeOwnUserId,
  takePasswords,
  takeUserId,
} from './passwords'
import { boundPhonesOf } from './phones'
import { openForm, sendUserId } from './userId'

/** New passwords for who has forgotten the old ones, and phones that are bound. */
export const recovery = {
  adapters: {
    RecoveryUserIdService: { open: takeUserId },
    RecoveryNewCodeService: { open: sendCode },
    RecoveryCodeService: { open: takeCode },
    RecoveryCardService: { open: takeCard },
    RecoveryPasswordsService: { open: takePasswords },
    BindPhoneService: { open: bindPhone },

    OwnRecoveryService: () => [{ rules: [STRENGTH] }],
    OwnRecoveryUserIdService: takeOwnUserId,
    OwnRecoveryNewCodeService: sendCode,
    OwnRecoveryCodeService: takeCode,
    OwnRecoveryPasswordsService: takeOwnPasswords,

    ForgottenUserIdFormService: { open: openForm },
    ForgottenUserIdService: { open: sendUserId },
  },

  // No phone is bound to this customer at first. As samples sets areNeeded, a sign-in that is
  // checked by refuseUnboundPhone is refused until BindPhoneService has added the phone's id.
  customers: () => [
    newCustomer({
      userId: 'bound',
      password: 'Bound@123',
      id: '100061654',
      name: 'Rahul Thomas',
      accounts: [account('savings', '501006165487', '', '27450.00')],
    }),
  ],
  samples(bank) {
    boundPhonesOf(bank.customer('bound')).areNeeded = true
  },

  stubs({ customer, ask }) {
    const { userId, name, accounts } = customer
    const otp = ONE_TIME_PASSWORD
    // The signed-in form marks a wanted password with a word of its own, 'LginPwd', where the
    // other form sends 'Y'. namesIn reads both.
    const own = { loginPwdChk: 'LginPwd', txnPwdChk: '' }
    ask('OwnRecoveryUserIdService', { userId, ...own })
    ask('OwnRecoveryNewCodeService')
    ask('OwnRecoveryCodeService', { otp })
    // Repeats the choice, the user ID and the OTP, since the last request is checked against all
    // that was asked and proved before.
    ask('OwnRecoveryPasswordsService', { ...own, userId, otp, loginPassword: 'Monsoon@26' })

    const [firstName, lastName] = name.split(' ')
    ask('ForgottenUserIdService', { firstName, lastName, accountID: accounts[0]!.number })

    const chosen = { loginPwdChk: 'Y', txnPwdChk: 'Y' }
    const card = cardsOf(customer)[0]!
    ask('RecoveryUserIdService', { userId, ...chosen })
    ask('RecoveryNewCodeService')
    ask('RecoveryCodeService', { otp })
    // The card is proved twice, here and with the new passwords, so both requests carry the same
    // fields.
    const proofs = { accountId: userId, ...boxesOf(card), pin: card.pin }
    ask('RecoveryCardService', proofs)
    ask('RecoveryPasswordsService', {
      ...chosen,
      ...proofs,
      userId,
      otp,
      loginPassword: 'Monsoon@27',
      transactionPassword: 'Harvest@27',
    })

    // Begins another kind of journey. It has no RecoveryCodeService step, which takes no binding:
    // bindPhone checks the OTP itself.
    ask('RecoveryUserIdService', { userId, isBinding: true })
    ask('BindPhoneService', { userId, otp, devId: '1' })
  },
} satisfies Feature
