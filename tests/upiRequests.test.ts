import { expect, it } from 'vitest'
import { collectRequestsOf } from '../simulator/bank/upi/upi'
import { useApp } from './app'
import {
  authorise,
  chooseInMenu,
  PASSWORD,
  readList,
  readResult,
  readRows,
  sees,
  submit,
  takeMessage,
  tap,
  tapRow,
} from './words'

const app = useApp()

async function openRequests(): Promise<void> {
  await app.signIn('everything')
  await chooseInMenu('UPI')
  await tapRow('Requests to me')
}

it('pays a request once, also when the reply is lost, and rejects another', async () => {
  const [seeds, bus] = collectRequestsOf(app.bank)
  await openRequests()
  expect(await readList()).toEqual([bus!.reference, seeds!.reference])

  await tapRow('seedshop@malvera')
  await tap('Pay')
  await sees('Do you want to pay')
  await tap('Back')
  await tap('Reject')
  await sees('Do you want to reject')
  await tap('Back')
  await tap('Pay')
  expect(await readRows()).toMatchObject({ Amount: 'INR 640.00', Remarks: 'Tomato seeds' })
  app.bank.failNext('UPIRequestApproveSubmitService', 'replyLost')
  await submit()
  await authorise(PASSWORD)
  await takeMessage()
  await authorise(PASSWORD)
  expect(await readResult()).toContain('INR 640.00 was paid to Palakkad Seed Shop')
  expect(app.books('Household', 'everything').booked).toEqual([
    '-640.00 UPI payment to Palakkad Seed Shop: Tomato seeds',
  ])

  await tap('New payment')
  expect(await readList()).toEqual([bus!.reference])
  await tapRow(bus!.reference)
  await tap('Reject')
  await submit()
  await authorise(PASSWORD)
  expect(await readResult()).toContain('You have rejected')
  expect([seeds!.answer, bus!.answer]).toEqual(['paid', 'rejected'])
})
