/*
 * Lets customers replace passwords they know, whether by choice or because they have expired, and
 * choose an SMS password. The login and transaction passwords are changed within one journey,
 * begun by the init service or by `askForNewPasswords`, and `change` continues it for whichever
 * names an adapter gives. The SMS password takes another way: a preview checks it and asks for
 * authorisation, and the new value is stored when the request is carried out.
 */
import type { ResponseRecord } from '../../../src/utils/connection/messages'
import { Refusal, type Call, type OpenCall } from '../adapter'
import { askToAuthorise, authorises, type Request } from '../authorisation'
import { choiceOf } from '../channels/channels'
import type { Feature } from '../Feature'
import { beginJourney, continueJourney, refuseAnswer } from '../identity/journeys'
import { CALLED, hasChanged, setPasswords, tellChanged, type PasswordName } from '../identity/passwords'
import { STRENGTH } from '../identity/rules'
import { askForNewPasswords, NEW_PASSWORDS } from './expiry'

const FIELDS = {
  password: ['oldLoginPassword', 'newLoginPassword'],
  transactionPassword: ['oldTxnPassword', 'newTxnPassword'],
} as const

/** Gives a customer who knows the old passwords new ones, all of them or none. */
function change(call: OpenCall, names: PasswordName[]): string {
  // Fails unless one of the two beginnings has opened this journey in the session, so no change
  // can come first.
  const journey = continueJourney(call, NEW_PASSWORDS)
  const { customer } = journey
  const secrets: Partial<Record<PasswordName, string>> = {}
  for (const name of names) {
    // The order in `FIELDS` matters: the old password comes first, then the new one. A field that
    // was not sent counts as empty.
    const [old = '', secret = ''] = FIELDS[name].map(field => call.fields[field])
    // A change that was made already is neither checked nor set again, though `tellChanged` still
    // names it. This lets a request be repeated after its reply was lost.
    if (hasChanged(customer, name, old, secret)) continue
    // A wrong old password ends the request here. Nothing is set until the loop is over, so a
    // right login password beside a wrong transaction password changes neither.
    if (old !== customer[name]) refuseAnswer(call, journey, `current ${CALLED[name]}`)
    secrets[name] = secret
  }
  setPasswords(customer, secrets)
  return tellChanged(names)
}

function changeExpired(call: OpenCall): ResponseRecord[] {
  const { loginPwdChk, txnPwdChk } = call.fields
  const names: PasswordName[] = []
  if (loginPwdChk === 'LginPwd') names.push('password')
  if (txnPwdChk === 'TxnPwd') names.push('transactionPassword')
  return [{ changePasswordResponse: `${change(call, names)} Please log in again.` }]
}

function askForSmsPassword(call: Call): ResponseRecord[] {
  const { user } = call.session
  const { newPassword: asked = '' } = call.fields
  // Reads the password from the call it is given, and falls back on the one of the preview when
  // that call brings none.
  const read = ({ fields: { newPassword = asked } }: Call): string => {
    if (!/^\d{4}$/.test(newPassword)) throw new Refusal('The SMS password must have 4 digits.')
    return newPassword
  }
  // Called only for its refusal, so that nobody is asked to authorise a password such as '258'
  // that cannot be used.
  read(call)
  const request: Request = {
    kind: 'smsPassword',
    auth: 'Transaction Password',
    matter: { type: 'SR', title: 'New SMS password' },
    carryOut(last) {
      // The digits are checked again, because the last call may bring another password than the
      // preview did.
      choiceOf(user).smsPassword = read(last)
      return 'Your SMS password is changed.'
    },
    answer: successMessage => [{ successMessage, status: 'SUCCESS' }],
  }
  return askToAuthorise(call, request)
}

/** New passwords for who knows the old ones. */
export const passwords = {
  adapters: {
    PasswordChangeInitService(call) {
      beginJourney(call, NEW_PASSWORDS, call.session.user)
      return [{ rules: [STRENGTH] }]
    },
    LoginPasswordChangeService: call => [{ changePasswordResponse: change(call, ['password']) }],
    TransactionPasswordChangeService: call => [
      { changePasswordResponse: change(call, ['transactionPassword']) },
    ],
    ExpiredPasswordChangeService: { open: changeExpired },

    /** For the sample page, which has one customer: there the login password always counts as expired. */
    PasswordExpiryService(call) {
      const { user } = call.session
      // `askForNewPasswords` always throws, so the reply below is for customers without the
      // samples menu.
      if (user.menuOptions.includes('SAMPLES')) askForNewPasswords(call, user, ['password'])
      return [{ changePasswordResponse: 'None of your passwords has expired.' }]
    },

    SMSPasswordPreviewService: askForSmsPassword,
    SMSPasswordSubmitService: authorises('smsPassword'),
  },

  stubs({ customer, ask }) {
    const { password, transactionPassword } = customer
    const login = { oldLoginPassword: password, newLoginPassword: 'Monsoon@25' }
    const transaction = { oldTxnPassword: transactionPassword, newTxnPassword: 'Harvest@25' }
    // It is authorised with the transaction password that is changed below.
    ask('SMSPasswordPreviewService', { newPassword: '2580' })
    // Begins the journey that the three changes below continue, so it has to come before them.
    ask('PasswordChangeInitService')
    ask('ExpiredPasswordChangeService', { loginPwdChk: 'LginPwd', ...login })
    // Sends the same pair as the request before, with the old password as it was read at the
    // start. `hasChanged` is what lets such a repeat past the check of the old one.
    ask('LoginPasswordChangeService', login)
    ask('TransactionPasswordChangeService', transaction)
  },
} satisfies Feature
