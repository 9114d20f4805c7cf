/*
 * Types into the fields of a gallery page as a customer would, key by key, and compares what the
 * inputs show with the model that the page prints as JSON. The two differ on purpose: an input
 * shows separators for reading, while the model holds the value to be sent. The gallery needs no
 * sign-in, so a test starts with `openGallery` and goes straight to the fields.
 */
import dayjs from 'dayjs'
import { expect, it } from 'vitest'
import { useApp } from './app'
import { compose, page } from './phone'

const app = useApp()

/**
 * The ids contain dots and brackets, as in payment.card[0], which a # selector would read as
 * syntax.
 */
const control = (name: string) => page.locator(`[id="payment.${name}"]`)
const model = async () => JSON.parse(await page.locator('#model').innerText()) as Record<string, unknown>

async function openGallery(language?: string): Promise<void> {
  await app.takePhone(language)
  await app.open('/gallery')
  // The formats are read when the phone is idle.
  await control('phone__countryCode__').waitFor()
}

async function type(name: string, text: string): Promise<void> {
  await control(name).click()
  await page.keyboard.type(text)
}

async function check(): Promise<string> {
  await page.locator('#check').click()
  const message = await page.locator('dialog.message-box').innerText()
  await page.keyboard.press('Escape')
  // Takes out the left-to-right mark and the word joiner, which are invisible but would break a
  // comparison with plain text.
  return message.replace(/[\u200e\u2060]/g, '')
}

it('refuses an event with one message while a field holds what it can not take', async () => {
  await openGallery()
  await type('amount', '1234567.5')
  // The 31st of February has the right number of digits but doesn't exist.
  await type('date', '31022030')
  expect(await check()).toContain('Please enter a date that exists, written as DD-MM-YYYY.')
  const marked = page.locator('input[aria-invalid=true]')
  // Both fields are marked although the message speaks of the date alone.
  expect(await marked.evaluateAll(all => all.map(one => one.id))).toEqual(['payment.date', 'payment.phone'])

  await type('phone', '9876543210')
  await control('date').fill(dayjs().subtract(1, 'day').format('DD-MM-YYYY'))
  expect(await check()).toContain('or a later date')

  await page.locator('[type=date]').first().fill(dayjs().add(1, 'day').format('YYYY-MM-DD'))
  expect(await check()).toContain('All fields have passed.')
  // 1234567.5 is grouped the Indian way, in twos above the last three digits, and filled up to two
  // decimals.
  expect(await model()).toMatchObject({ amount: '12,34,567.50', phone: '0919876543210' })
})

it.each(['en', 'ar'])('fills the boxes of a code from left to right without a tap (%s)', async language => {
  await openGallery(language)
  // The x is dropped, and the sixteen digits run on through four boxes without another tap.
  await type('card[0]', '4111x22223333444455')
  await type('mpin[0]', '1234')
  await type('mpin[1]', '9')
  expect(await model()).toMatchObject({ card: ['4111', '2222', '3333', '4444'], mpin: ['1', '9', '3', '4'] })
  const [first, second] = await Promise.all([
    control('card[0]').boundingBox(),
    control('card[1]').boundingBox(),
  ])
  expect(first!.x).toBeLessThan(second!.x)
})

it('keeps the cursor where a correction is made', async () => {
  await openGallery()
  // Goes back from the end, then presses the keys. For the phone: in "98763 210" five steps back
  // lead behind the 6; 0 and 4 make "98760 43210"; ArrowLeft stops behind the space, Backspace
  // takes the 0 and 5 replaces it.
  const correct = async (name: string, text: string, back: number, keys: string[]) => {
    await type(name, text)
    for (const key of [...Array<string>(back).fill('ArrowLeft'), ...keys]) await page.keyboard.press(key)
    return control(name).inputValue()
  }
  // Behind a separator, Backspace takes the digit before it.
  expect(await correct('phone', '98763210', 5, ['0', '4', 'ArrowLeft', 'Backspace', '5'])).toBe('98765 43210')
  expect(await correct('mail', 'a@x.in', 5, ['b', 'c'])).toBe('abc@x.in')
  expect(await correct('from', '15082019', 5, ['Backspace', '9'])).toBe('15-09-2019')
  expect(await correct('amount', '100.25', 3, ['0'])).toBe('1000.25')
})

it('takes what is typed after one tap in place of an amount, a date or a full box', async () => {
  await openGallery()
  for (const [amount, date, box] of [
    ['5000', '15082019', '1111'],
    ['20', '06012027', '2222'],
  ] as const) {
    await type('amount', amount)
    await type('from', date)
    await type('card[0]', box)
  }
  expect(await model()).toMatchObject({ amount: '20.00', card: ['2222', '', '', ''] })
  // The app may have led there before the tap.
  await control('amount').focus()
  await type('amount', '30')
  expect(await control('amount').inputValue()).toBe('30')
  expect(await control('from').inputValue()).toBe('06-01-2027')
  await control('from').click()
  await control('from').click({ position: { x: 20, y: 20 } })
  // The date has ten characters. A selection that ends before the tenth shows that the second tap
  // has placed the cursor instead of selecting everything again.
  expect(await control('from').evaluate((input: HTMLInputElement) => input.selectionEnd)).toBeLessThan(10)
})

it('leaves a text alone while the keyboard composes it, and mends it then', async () => {
  await openGallery()
  await control('phone').click()
  // Leaves the composition open. Putting in the separator now would disturb the keyboard, so the
  // digits stay bare until the next call ends it.
  await compose('9876543210', false)
  expect(await control('phone').inputValue()).toBe('9876543210')
  await compose('9876543210')
  expect([await control('phone').inputValue(), (await model()).phone]).toEqual([
    '98765 43210',
    '0919876543210',
  ])
})

it('draws the first rows of a long list, and all others when the customer scrolls there', async () => {
  await openGallery()
  await page.locator('#show-list').click()
  const rows = page.getByRole('listitem')
  await rows.first().waitFor()
  expect(await rows.count()).toBeLessThan(100)
  // Runs again and again until it returns true, scrolling to the new bottom as the page grows with
  // more rows.
  await page.waitForFunction(() => {
    window.scrollTo(0, document.documentElement.scrollHeight)
    return document.querySelectorAll('li').length === 1000
  })
  expect(await page.locator('li').last().textContent()).toContain('Cash at the branch 1000')
})
