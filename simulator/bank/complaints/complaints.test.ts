import dayjs from 'dayjs'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { askAs } from '@tests/fixtures/asking'
import type { Fields } from '../adapter'
import { Bank } from '../Bank'
import { requests } from '../requests/feature'
import { workOffRequests } from '../requests/requests'
import { complaints } from './feature'

beforeEach(() => void vi.useFakeTimers({ now: new Date(2025, 2, 11, 10) }))
afterEach(() => void vi.useRealTimers())

const COMPLAINT = {
  requestType: 'Complaint',
  category: 'C1|Cards and ATMs',
  categoryType: 'C11|Cash from an ATM',
  categorySubType: 'C112|Less cash came than I asked for',
  sendAccount: 'O',
  accountNumber: '501004471926',
  mobileNumber: '9447004231',
  state: 'Kerala',
  branchId: '100011',
  pinCode: '678001',
  remarks: '200 rupees are missing',
}

function signedIn() {
  const bank = new Bank()
  const adapters = { ...complaints.adapters, ...requests.adapters }
  return { bank, ask: askAs(bank, bank.customer('retail'), adapters, COMPLAINT) }
}

it('files what is sent twice once, and answers it the day after', () => {
  const { bank, ask } = signedIn()
  const [first, again] = [ask('ComplaintSubmitService'), ask('ComplaintSubmitService')]
  expect(again).toEqual(first)
  const listed = () =>
    (ask('ComplaintHistoryService')[0] as { complaintHistoryList: Fields[] }).complaintHistoryList
  const [{ complaintReferenceNo: trackStatusNumber, answer }, ...others] = listed() as [Fields]
  expect([others, answer]).toEqual([[], 'An officer will see to it within a working day.'])

  vi.setSystemTime(dayjs().add(1, 'day').toDate())
  workOffRequests(bank)
  const [answered] = listed()
  expect(answered).toMatchObject({ status: 'Completed', date: '11-03-2025' })
  expect(ask('RequestTrackingService', { trackStatusNumber })).toMatchObject([{ REMARKS: answered!.answer }])
  expect(ask('ComplaintSubmitService')).not.toEqual(first)
})

it.each<[refused: Fields, reason: string]>([
  [{ requestType: 'Praise' }, 'a complaint or a service'],
  [{ category: 'C2|Cards and ATMs' }, 'what it is about'],
  [{ category: 'C2|Accounts and passbooks' }, 'more closely'],
  [{ categorySubType: 'C121|I was charged twice' }, 'what has happened'],
  [{ accountNumber: '502007754001' }, 'your accounts'],
  [{ sendAccount: 'F', otherAccountNumber: '12' }, 'account number'],
  [{ mobileNumber: '5447004231' }, 'mobile number'],
  [{ countryCode: '0', mobileNumber: '9447004231' }, 'mobile number'],
  [{ email: 'meera@' }, 'e-mail'],
  [{ branchId: '100012' }, 'no branch'],
  [{ state: 'Tamil Nadu' }, 'is in Kerala'],
  [{ pinCode: '' }, 'PIN code'],
  [{ remarks: ' ' }, 'what the bank should know'],
])('refuses %j', (fields, reason) => {
  const { ask } = signedIn()
  expect(() => ask('ComplaintSubmitService', fields)).toThrow(reason)
  expect(ask('ComplaintHistoryService')).toEqual([{ complaintHistoryList: [] }])
})
