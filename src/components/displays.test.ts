/*
 * Checks what small display components make of raw values, by the text they leave on an opened
 * page. A shared helper puts one display into a `div` whose id is X, and the tests read that
 * element or look for parts inside it. The table covers formatting, while the later tests cover
 * element ids, plain text and closing.
 */
import { h, type VNode } from 'vue'
import { expect, it, vi } from 'vitest'
import { openPage } from '@tests/fixtures/context'
import BankText from './BankText.vue'
import CorBalance from './CorBalance.vue'
import CorCurrency from './CorCurrency.vue'
import CorDate from './CorDate.vue'
import CorPhone from './CorPhone.vue'
import CorSuccess from './CorSuccess.vue'

const show = (display: VNode) => openPage(() => h('div', { id: 'X' }, display))
const amount = { curr: 'INR', rs: '12,34,567', seperator: '.', ps: '50' }

// Rows with `new Date` build local times, so the day must be read back in local time: east of UTC,
// local midnight still falls on the 14th in UTC. Values that can't be read stay as given, such as
// 2019-13-45. A ten-digit 9876543210 gains +91, but 9745012345 stays bare: it starts with 974,
// which is taken as the country code in 97450123456.
it.each<[string, VNode]>([
  ['INR 12,34,567.50', h(CorBalance, { amount })],
  ['-', h(CorBalance, { amount: undefined })],
  ['INR 640.00', h(BankText, { text: '640.00 INR' })],
  ['USD 1 = INR 83.10', h(BankText, { text: '1 USD = 83.10 INR' })],
  ['2 SBI', h(BankText, { text: '2 SBI' })],
  ['11-03-2025 20:04', h(BankText, { text: '11-03-2025 08:04:07 PM' })],
  ['15-08-2019', h(CorDate, { dateValue: '2019-08-15' })],
  ['15-08-2019', h(CorDate, { dateValue: new Date(2019, 7, 15, 23, 59).toISOString() })],
  ['15-08-2019', h(CorDate, { dateValue: String(new Date(2019, 7, 15).getTime()) })],
  ['19-09-2014 12:00:18 AM', h(CorDate, { dateValue: '19-09-2014 12:00:18 AM' })],
  ['2019-13-45', h(CorDate, { dateValue: '2019-13-45' })],
  ['-', h(CorDate, { dateValue: 'null' })],
  ['+91 98765 43210', h(CorPhone, { value: '0919876543210' })],
  ['+91 98765 43210', h(CorPhone, { value: '9876543210' })],
  ['+91 98470 12345', h(CorPhone, { value: '09847012345' })],
  ['9745012345', h(CorPhone, { value: '9745012345' })],
  ['09122481234', h(CorPhone, { value: '09122481234' })],
  ['+91 22481 234', h(CorPhone, { value: '09122481234', isJoined: true })],
  ['+91 94470 12345', h(CorPhone, { value: '+91 94470-12345' })],
  ['+91 80255 37766', h(CorPhone, { value: '09108025537766' })],
  ['+91 80255 37766', h(CorPhone, { value: '+91 (0)80-25537766' })],
  ['+91 80255 37766', h(CorPhone, { value: '08025537766', countryDropdown: false })],
  ['1800 425 1199', h(CorPhone, { value: '1800 425 1199' })],
  ['+974 5012 3456', h(CorPhone, { value: '97450123456' })],
  ['+234 8012345678', h(CorPhone, { value: '2348012345678' })],
  ['XXXXXX3210', h(CorPhone, { value: 'XXXXXX3210' })],
  ['+91 98765', h(CorPhone, { value: '98765', countryDropdown: false })],
  ['+1 (2', h(CorPhone, { value: '0012' })],
  ['+65 123456789', h(CorPhone, { value: '065123456789' })],
  ['+33 612345678', h(CorPhone, { value: '033612345678' })],
  ['USD  -1,234. 50', h(CorCurrency, { curValue: '-1234.5 USD' })],
  ['wrong currency value', h(CorCurrency)],
])('shows %s', async (text, display) => {
  // Only the outer blanks are trimmed, so inner spacing counts, as in the two spaces after USD.
  expect((await show(display)).find('#X')!.textContent.trim()).toBe(text)
})

it('names the parts of a balance after itself, or after what it stands in', async () => {
  expect((await show(h(CorBalance, { amount, id: 'own' }))).find('#own_curr')?.textContent).toBe('INR')
  // Without an id of its own, the balance takes X from the `div` around it.
  expect((await show(h(CorBalance, { amount }))).find('#X_Bal_amt')?.textContent).toBe(' 12,34,567.50')
})

it('tells of a success in plain text, and can be closed where the page says how', async () => {
  const successMessage = '<b>Sent</b>'
  const plain = await show(h(CorSuccess, { successMessage }))
  // `textContent` would be just Sent if the tags were rendered as markup.
  expect(plain.find('#successMessage')?.textContent).toBe(successMessage)
  // Without a close handler there must be no button at all.
  expect(plain.find('button')).toBeNull()

  const onCrossClick = vi.fn()
  await (await show(h(CorSuccess, { successMessage, onCrossClick }))).tap('close')
  expect(onCrossClick).toHaveBeenCalledOnce()
})
