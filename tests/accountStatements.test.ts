/*
 * Orders account statements by e-mail or post and compares the pages with the order that the
 * simulated bank keeps. The first test corrects a form one mistake at a time, changes the way of
 * delivery, loses a reply and then has an officer carry the order out. The second shows that a
 * company's order reaches the officer after its approver agrees.
 */
import { expect, it } from 'vitest'
import { requestsOf } from '../simulator/bank/requests/requests'
import { statementsOf } from '../simulator/bank/statementOrders/orders'
import { DAY, namedIfTold, useApp } from './app'
import {
  authorise,
  field,
  fillIn,
  PASSWORD,
  readResult,
  readRows,
  seesHeading,
  submit,
  takeMessage,
  tap,
  tapRow,
  valueOf,
} from './words'

const app = useApp()

const HARVEST = namedIfTold('501004475538', 'Harvest')
const ADDRESS = 'Meera Pillai, 14 Temple Road, Palakkad 678001, Kerala, India'

/** Begins to order a statement, from the services page. */
async function beginOrder(): Promise<void> {
  await tapRow('Savings and current accounts')
  await tapRow('Order statements')
  await seesHeading('Order statements')
}

it('orders statements by e-mail or post, and gives the order to an officer once', async () => {
  // Emptied in place, so that the list can be compared as a whole and its first entry is the order
  // made here.
  requestsOf(app.customer()).length = 0
  await app.signIn()
  await tap('Services')
  await beginOrder()
  await submit()
  expect(await takeMessage()).toContain('marked fields')
  const order = { Account: HARVEST, 'How often': 'Every three months' }
  // Both the day and the address are wrong. The day is reported first, and the address once the
  // day is right.
  await fillIn({ ...order, 'From which day': '01-01-2025', 'E-mail address': 'meera@example' })
  await submit()
  expect(await takeMessage()).toContain('later date')
  await fillIn({ 'From which day': DAY })
  await submit()
  expect(await takeMessage()).toContain('e-mail address')
  await fillIn({ 'E-mail address': 'meera@example.com' })
  await submit()
  const rows = { Account: HARVEST, 'How often': 'Every three months', From: DAY }
  expect(await readRows()).toEqual({
    Request: 'Order statements',
    ...rows,
    'Sent by': 'E-mail',
    'E-mail address': 'meera@example.com',
  })

  await tap('Back')
  expect([await valueOf('From which day'), await valueOf('E-mail address')]).toEqual([
    DAY,
    'meera@example.com',
  ])
  // Changing to post takes the e-mail field away, and the confirmation shows the postal address in
  // its place.
  await fillIn({ Post: true })
  expect(await field('E-mail address').count()).toBe(0)
  await submit()
  expect(await readRows()).toMatchObject({ ...rows, 'Sent by': 'Post', Address: ADDRESS })
  // The order reaches the bank but its reply does not come back, so the customer sends it again.
  app.bank.failNext('StatementOrderSubmitService', 'replyLost')
  await authorise(PASSWORD)
  await takeMessage()
  await submit()
  const requests = requestsOf(app.customer())
  expect(await readResult()).toContain(requests[0]!.reference)
  expect(await readRows()).toEqual({ ...rows, 'Sent by': 'Post', Address: ADDRESS })
  // Arrays must match in length too, so this also proves that the repeated sending made no second
  // order.
  expect(requests).toMatchObject([{ description: 'Statements for 501004475538', status: 'Pending' }])
  // Plays the officer. After that the order must hold the postal address, and no trace of the
  // e-mail address typed before the change.
  requests[0]!.carryOut!()
  expect(statementsOf(app.customer().accounts[1]!).order).toMatchObject({ frequency: 'Q', address: ADDRESS })
  expect(statementsOf(app.customer().accounts[1]!).order).not.toHaveProperty('email')

  await tap('OK')
  await beginOrder()
  // A new order starts afresh, by e-mail and without a day, although the last one went by post.
  expect([await valueOf('From which day'), await field('E-mail').isChecked()]).toEqual(['', true])
})

it('leaves a company’s order to its approvers', async () => {
  await app.signIn('company')
  await tap('Services')
  await beginOrder()
  const order = {
    Account: namedIfTold('502007754002', 'Wages'),
    'How often': 'Every month',
    'From which day': DAY,
  }
  await fillIn({ ...order, 'E-mail address': 'office@greenvalley.in' })
  await submit()
  await authorise(PASSWORD, { Director: 'anita.rao' })
  expect(await readResult()).toContain('Waits for approval by anita.rao')
  const requests = requestsOf(app.customer('company'))
  // Before the approval no request can be carried out, so an officer has nothing to act on yet.
  expect(requests.filter(({ carryOut }) => carryOut)).toEqual([])
  app.approveAll()
  expect(requests.at(-1)).toMatchObject({ description: 'Statements for 502007754002' })
})
