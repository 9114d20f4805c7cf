/*
 * Checks how the edit set-up sorts the bank's two notification channels into an address and a
 * number, whichever comes first.
 */
import { expect, it } from 'vitest'
import { startedContext } from '@tests/fixtures/context'

const MAIL = 'ravi@example.in'
const NUMBER = '919447012345'

// Rows give channel and address pairs in the bank's order, then the email pair before the
// number's. With 'SMS' first and the second pair blank, the pairs swap and the missing channel
// becomes 'email'.
it.each([
  [
    ['email', MAIL, 'sms', NUMBER],
    ['email', MAIL, 'sms', NUMBER],
  ],
  [
    ['email', MAIL, 'Mobile', NUMBER],
    ['email', MAIL, 'Mobile', NUMBER],
  ],
  [
    ['SMS', NUMBER, 'E-mail', MAIL],
    ['E-mail', MAIL, 'SMS', NUMBER],
  ],
  [
    ['SMS', NUMBER, '', ''],
    ['email', '', 'SMS', NUMBER],
  ],
  [
    ['', '', 'EMAIL', MAIL],
    ['EMAIL', MAIL, 'sms', ''],
  ],
])('has an address and a number where the bank has told %j of a payee', async (told, kept) => {
  const { root } = await startedContext(['payee'])
  const { payeeModel: model } = root.payee
  // Without a nickname or an account number takeEditSetUp returns before it reads the channels.
  const record = {
    beneficiaryNickName: 'Ravi',
    notificationChannel1: told[0],
    notificationChannel1Address: told[1],
    notificationChannel2: told[2],
    notificationChannel2Address: told[3],
  }
  model.takeEditSetUp([record])
  expect([
    model.payeeNotificationChannel1,
    model.payeeNotificationEmail,
    model.payeeNotificationChannel2,
    model.payeeNotificationMobile,
  ]).toEqual(kept)
})
