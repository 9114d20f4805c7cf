/*
 * Checks the input component from the customer's side: what a field shows, what the model holds
 * and what fault is reported, which may be three different things. A test opens one field on a
 * page of its own, acts on it by typing, pasting, choosing or raising events, and then compares
 * these. Formatting of amounts, dates and phone numbers partly waits for the blur event, so the
 * order of focus, input and blur matters. The form and the props are reactive, which lets a test
 * also play the view model and change them from outside.
 */
import { h, nextTick, reactive, type Component } from 'vue'
import { describe, expect, it, vi } from 'vitest'
import type { RootScope } from '@/controllers/RootScope'
import type { Services } from '@/controllers/Services'
import { openPage, readDocuments } from '@tests/fixtures/context'
import CorInput from './CorInput.vue'
import type { FieldProps } from './fields/field'
import type { FieldKind } from './fields/kinds'

const MODEL = 'form.value'

/**
 * `value` becomes the start of the model, and whatever else is given becomes props. `prepare` runs
 * when the form already hangs on the root, and can set formats, style or country before the field
 * is rendered.
 */
async function openField(
  type: FieldKind,
  given: Partial<FieldProps> & { value?: unknown } = {},
  prepare?: (root: RootScope, services: Services) => unknown,
) {
  const { value = '', ...others } = given
  const form = reactive({ value })
  const props = reactive(others)
  const changed = vi.fn()
  const page = await openPage(
    () =>
      h(CorInput as Component, {
        ...{ model: MODEL, type, placeholder: 'Label', ...props },
        modelValue: form.value,
        'onUpdate:modelValue': (value: unknown) => (form.value = value),
        // Records what the model holds at the moment of the change event. A test can so tell that
        // the model was updated first, and that a page's handler does not read the value before.
        onChange: () => changed(form.value),
      }),
    (root, services) => {
      Object.assign(root, { form })
      prepare?.(root, services)
    },
  )
  // Looked up anew at each call, since the element may appear late or be replaced. The id contains
  // a dot, which `#form.value` would take for the start of a class name, hence the attribute
  // selector.
  const control = () => page.find<HTMLInputElement>(`[id="${MODEL}"]`)!
  async function raise(event: string, target: HTMLElement = control()): Promise<void> {
    target.dispatchEvent(new Event(event, { bubbles: true }))
    await nextTick()
  }
  return {
    ...page,
    ...{ form, props, changed, control, raise },
    /** All at once, as a keyboard's suggestion or its own clipboard does. */
    paste: (text: string) => page.type(MODEL, text),
    async type(text: string): Promise<string> {
      // The next key is added to what the field shows by now, not to the text typed so far. A
      // filter or mask that rewrites the field between two keys therefore takes part: "1 2" in a
      // field of digits goes from "1" over "1 " back to "1", and then to "12".
      for (const key of text) await page.type(MODEL, control().value + key)
      return control().value
    },
    async choose(selector: string, value: string): Promise<void> {
      // The value has to be set before the event, because the handler reads it from the element.
      await raise('change', Object.assign(page.find(selector)!, { value }))
    },
    /** What a customer is told who goes on now. */
    fault: () => page.root.fieldFaults[MODEL]?.replace(/[\u200e\u2060]/g, ''),
  }
}

describe('a field of text', () => {
  // Separators are dropped before the length counts: "5010 0611-9027 1234" has 19 characters, but
  // its 16 digits fit a limit of 16. Digits of other scripts become 0 to 9, and direction marks
  // that come along with copied text vanish.
  it.each<[FieldKind, string | undefined, string, string]>([
    ['text', undefined, '\u200eنمستे ٥', 'نمستे 5'],
    ['number', '16', '5010 0611-9027 1234', '5010061190271234'],
    ['number', undefined, '\u202a١٢۳४५৬\u202c', '123456'],
    ['postalCode', undefined, 'SW1A 1AA', 'SW1A1AA'],
    ['postalCode', '6', '560 001', '560001'],
    ['accountId', '34', 'GB82 WEST-1234-5698-7654-32', 'GB82WEST12345698765432'],
    ['number_password', '6', '123-456', '123456'],
    ['password_textnosplchar', '34', '(5010) 0611–9027', '501006119027'],
    ['text_noSpecialCharacterWithSpace', undefined, 'a bc1', 'a bc1'],
  ])('%s, at most %s long, takes %j as %j', async (type, maxLength, text, kept) => {
    // Typing filters after each key and pasting filters the whole text at once. Both must end with
    // the same value in the field and in the model, and without a fault.
    for (const way of ['type', 'paste'] as const) {
      const field = await openField(type, { maxLength })
      expect([await field[way](text), field.form.value, field.fault()]).toEqual([kept, kept, undefined])
    }
  })

  const DIGITS = 'Please use digits only.'
  // What can't be tidied up without changing its meaning stays as it is and gets a fault. "1.5"
  // must not turn into 15, and with a limit of 7 "417-420" is not taken for the number 417420. A
  // text that is too long is not cut either: the message says how long it is.
  it.each<[FieldKind, string | undefined, string, string]>([
    ['number', '7', '417-420', DIGITS],
    ['number', undefined, '1.5', DIGITS],
    ['text', '5', 'Ada Lovelace', 'Please use at most 5 characters: these are 12.'],
    ['number', '10', '12345678901', 'Please use at most 10 characters: these are 11.'],
    ['password_num', '6', 'G123456', DIGITS],
    ['text_noSpace', undefined, 'a b', 'Please use only letters from A to Z, digits and _'],
    ['text_noSpecialCharacter', undefined, 'Ñandú', 'Please use only letters from A to Z and digits.'],
    ['text_noSpecialCharacterAndNum', undefined, "O'Neil", 'Please use only letters from A to Z and spaces.'],
    ['mail_Id', undefined, "o'neil@x.in", 'Please use only letters from A to Z, digits and @ . _ - +'],
    ['mail_Id', undefined, 'a'.repeat(81), 'Please use at most 80 characters: these are 81.'],
    ['numbering', undefined, '500-1000', 'Please enter the amount as a number.'],
    [
      'password_Check',
      undefined,
      'My dog!s@12',
      'Please use only letters from A to Z, digits and . $ # ^ @ /',
    ],
  ])('%s, at most %s long, keeps %j and says: %s', async (type, maxLength, text, fault) => {
    const field = await openField(type, { maxLength })
    expect([await field.paste(text), field.form.value, field.fault()]).toEqual([text, text, fault])
    // The fault stands from the first moment, so going on is already refused, but the customer is
    // not told while still typing. The message appears on blur, and the control then points to its
    // container for screen readers.
    expect(field.find('[role=status]')).toBeNull()
    await field.raise('blur')
    expect(field.find('[role=status]')?.textContent).toBe(fault)
    expect(field.control().getAttribute('aria-describedby')).toBe(
      field.find('[role=status]')!.parentElement!.id,
    )
    // Emptying the field takes away both the fault and the visible message, without another blur.
    await field.paste('')
    expect([field.fault(), field.find('[role=status]')]).toEqual([undefined, null])
  })

  // The separators go only where the rest then fills the limit exactly. "0491-2520418" has 11
  // digits, so a limit of 11 drops the dash from the model, while a limit of 12 has room for the
  // text as it stands. "NW 204411" fits a limit of 7 in neither form: it is held whole, and its 9
  // characters are reported. The field itself shows what was typed throughout.
  it.each([
    ['11', '0491-2520418', '04912520418'],
    ['8', 'NW 204411', 'NW204411'],
    ['12', '0491-2520418', '0491-2520418'],
    ['7', 'NW 204411', 'NW 204411'],
  ])('identifier, at most %s long, holds %j as %j', async (maxLength, text, held) => {
    const field = await openField('identifier', { maxLength })
    expect([await field.type(text), field.form.value]).toEqual([text, held])
    expect(field.fault()).toBe(
      held.length > Number(maxLength) ? 'Please use at most 7 characters: these are 9.' : undefined,
    )
  })

  it('takes no letter among digits, and only what fits into the box of a code', async () => {
    const field = await openField('number')
    const isTaken = (key: string) =>
      field.control().dispatchEvent(new KeyboardEvent('keypress', { key, cancelable: true }))
    // dispatchEvent answers false when a handler has cancelled the event, so the filter leaves the
    // keys that get through. A dash may be typed although it is removed afterwards, and Enter must
    // still work.
    expect(['1', 'a', '-', 'Enter'].filter(isTaken)).toEqual(['1', '-', 'Enter'])
    const box = await openField('number_card', { maxLength: '4' })
    // The box of a code differs from a plain number: letters and spaces go, and of the digits
    // 12345 that are left the fifth is cut off without a fault.
    expect([await box.paste('1a2 345'), box.form.value, box.fault()]).toEqual(['1234', '1234', undefined])
  })

  // The text on the screen stays as typed while the model gets the tidy form. "+91" is taken off
  // only before ten digits: "98470-12345" has them, "98470-1234" has nine and is held whole. A
  // customerId made of digits loses dashes and spaces, but an identifier such as "0491-254 2390"
  // keeps them.
  it.each<[FieldKind, string, unknown]>([
    ['text_noSpecialCharacterAndNum', ' Asha ', 'Asha'],
    ['number_dynamic_disable', '007', 7],
    ['numbering', '1,25,000.50', '125000.50'],
    ['identifier', '5010 0801 1702', '501008011702'],
    ['identifier', '0491-254 2390', '0491-254 2390'],
    ['customerId', '5010-0801 1702', '501008011702'],
    ['customerId', 'asha.k-rao', 'asha.k-rao'],
    ['identifier', 'KL/07-12 Asha Devi', 'KL/07-12 Asha Devi'],
    ['identifier', '+91 98470-12345', '9847012345'],
    ['identifier', '+91 98470-1234', '+91 98470-1234'],
    ['number', '+919847012345', '9847012345'],
    ['password_text', ' My secret ', 'My secret'],
  ])('%s shows %j and holds %j, until the model is changed', async (type, text, held) => {
    const field = await openField(type)
    expect([await field.type(text), field.form.value]).toEqual([text, held])
    expect(field.changed).toHaveBeenLastCalledWith(held)
    // A change from outside has to reach the screen, even though the shown text and the held value
    // were allowed to differ until now.
    field.form.value = ''
    await nextTick()
    expect(field.control().value).toBe('')
  })

  it('marks a mistake until the customer types again', async () => {
    const { root, control, type } = await openField('text')
    root.pageErrorArr = { [MODEL]: 'required' }
    await nextTick()
    expect(control().getAttribute('aria-invalid')).toBe('true')
    await type('1')
    expect(control().getAttribute('aria-invalid')).toBe('false')
    // The entry is set to null, not removed.
    expect(root.pageErrorArr).toEqual({ [MODEL]: null })
  })

  it('shows a secret on demand, and has no dealings with the clipboard', async () => {
    const { control, tap } = await openField('password_text')
    expect(control().type).toBe('password')
    await tap('visibility')
    expect(control().type).toBe('text')
    // The event must be cancelable: otherwise preventDefault would have no effect, and the
    // dispatch would answer true whether or not the field objects. An empty list means that all
    // three were stopped.
    const isAllowed = (event: string) => control().dispatchEvent(new Event(event, { cancelable: true }))
    expect(['cut', 'copy', 'paste'].filter(isAllowed)).toEqual([])
  })

  it('can be pasted into where the page says so', async () => {
    const { control } = await openField('accountId', { usesClipboard: true })
    expect(control().dispatchEvent(new Event('paste', { cancelable: true }))).toBe(true)
  })
})

describe('an amount', () => {
  // The currency stands beside the control and not in its value, so it is tied to it by
  // aria-describedby.
  it.each<FieldKind>(['money', 'money-currency', 'numbering'])('shows its currency, as %s', async type => {
    const field = await openField(type, { relatedField: 'KWD' })
    const { id, textContent } = field.find('.unit')!
    expect([textContent?.trim(), field.control().getAttribute('aria-describedby')]).toEqual(['KWD', id])
  })

  // The third column is the field while it is edited, the fourth after blur. A comma before three
  // digits groups, so "1,000" is a thousand, but before two or one it marks decimals, so "12,50"
  // is 12.50. On leaving, the decimals follow the currency: two for INR and EUR, none for JPY.
  // Without a currency they stay as typed.
  it.each([
    ['INR', '1234567.56', '1234567.56', '12,34,567.56'],
    ['INR', '1,000', '1,000', '1,000.00'],
    ['INR', '12,34,567', '12,34,567', '12,34,567.00'],
    ['INR', '12,50', '12,50', '12.50'],
    ['INR', '١٢٫٥', '12٫5', '12.50'],
    ['INR', 'Rs. 500', 'Rs. 500', '500.00'],
    ['EUR', '1234.5', '1234.5', '1.234,50'],
    ['JPY', '12.', '12.', '12'],
    ['JPY', '1,250', '1,250', '1,250'],
    [undefined, '12.345', '12.345', '12.345'],
    [undefined, '12,5', '12,5', '12.5'],
  ])('in %s, typed as %s, is %s and then %s', async (relatedField, text, typed, left) => {
    const field = await openField('money', { relatedField })
    await field.raise('focus')
    expect(await field.type(text)).toBe(typed)
    await field.raise('blur')
    // After blur the model holds the formatted text too, not a number.
    expect([field.control().value, field.form.value, field.fault()]).toEqual([left, left, undefined])
  })

  it.each(['1.2.3', '12,5,', '500-1000', '1e3', '1.25 lakh', '$500', '1,2500'])(
    'is not guessed at when it is typed as %s',
    async text => {
      const field = await openField('money', { relatedField: 'INR' })
      // A good amount goes in first. If the field fell back to its last valid value when it meets
      // a bad one, it would show 75 here instead of the text.
      await field.paste('75')
      await field.raise('focus')
      await field.paste(text)
      await field.raise('blur')
      expect([field.control().value, field.fault()]).toEqual([text, 'Please enter the amount as a number.'])
    },
  )

  // An amount with more decimals than its currency has is neither rounded nor cut, as that would
  // change what the customer pays. "1.250" in INR stays as typed even though its last digit is a
  // zero, and the fault names the limit.
  it.each<[FieldKind, string, string]>([
    ['money', 'INR', '1.250'],
    ['money', 'JPY', '12.5'],
    ['numbering', 'INR', '250.509'],
  ])('loses no decimals, as %s in %s typed as %s', async (type, relatedField, text) => {
    const field = await openField(type, { relatedField })
    await field.raise('focus')
    expect([await field.type(text), field.form.value]).toEqual([text, text])
    await field.raise('blur')
    expect([field.control().value, field.form.value]).toEqual([text, text])
    expect(field.fault()).toMatch(`An amount in ${relatedField} has at most`)
  })

  it('is written with the comma of a Spanish keypad', async () => {
    // Every number now formats as "0,5", which makes the phone look like one that writes decimals
    // with a comma.
    const phone = vi.spyOn(Number.prototype, 'toLocaleString').mockReturnValue('0,5')
    const field = await openField('money', { relatedField: 'KWD' })
    await field.raise('focus')
    // With that keypad the roles are swapped: the dot in "1.250" groups and gives 1250, the comma
    // in "12,505" marks the three decimals that KWD has. The model is written with a decimal point
    // all the same.
    for (const [text, amount] of Object.entries({ '1.250': '1,250.000', '12,505': '12.505' })) {
      await field.paste(text)
      await field.raise('blur')
      expect(field.form.value).toBe(amount)
      await field.raise('focus')
    }
    expect([field.control().value, field.form.value]).toEqual(['12,505', '12.505'])
    const bill = await openField('numbering', { value: '250.50' })
    // Adding a zero to the amount on show gives "250,500". It must remain 250.500 and not become a
    // quarter of a million, although three digits follow the comma.
    await bill.paste(`${bill.control().value}0`)
    expect([bill.control().value, bill.form.value]).toEqual(['250,500', '250.500'])
    // The spy sits on the prototype that all numbers share, so later tests would format with it
    // too if it stayed.
    phone.mockRestore()
  })

  it('reads a suggested amount with all its groups, and starts from the plain one when it is edited again', async () => {
    const field = await openField('money', { relatedField: 'INR' })
    await field.raise('focus')
    await field.paste('₹ 1,25,000.50 ')
    expect(field.form.value).toBe('125000.50')
    await field.paste('12,5')
    await field.raise('blur')
    await field.raise('focus')
    // On focus the grouped and padded form gives way to the plain one: the 12.50 left by the blur
    // is edited as 12.5.
    expect([field.control().value, field.form.value]).toEqual(['12.5', '12.5'])
  })

  it('keeps its worth when its currency changes, and is plain while it is edited', async () => {
    const field = await openField('money', { relatedField: 'EUR', value: 1234.5 })
    expect(field.control().value).toBe('1.234,50')
    await field.raise('blur')
    // The field now holds "1.234,50", written the European way. It is the worth of 1234.5 that has
    // to carry over, not this text, which INR writes as 1,234.50.
    field.props.relatedField = 'INR'
    await nextTick()
    expect(field.form.value).toBe('1,234.50')
    await field.raise('focus')
    expect([field.control().value, field.form.value]).toEqual(['1234.5', '1234.5'])
  })

  it('stays as typed and is refused when it is no number, whatever a view model makes of it', async () => {
    const field = await openField('money', { relatedField: 'INR' })
    await field.type('.')
    await field.raise('blur')
    // Plays a view model that computes with the bad text. The NaN must neither replace the dot on
    // the screen nor lift the refusal: validation still answers false, and turns true only when a
    // proper amount is entered.
    field.form.value = NaN
    await nextTick()
    expect(field.control().value).toBe('.')
    expect(field.services.ValidationService.performValidation([])).toBe(false)
    await field.paste('5')
    expect(field.services.ValidationService.performValidation([])).toBe(true)
  })

  // Digits push in from the right, and the last two are the decimals: 0123456 becomes 1,234.56.
  // The second row types 16 digits and keeps 15, so the final 6 does not get in.
  it.each([
    ['0123456', '1,234.56'],
    ['1234567890123456', '12,34,56,78,90,123.45'],
  ])('takes %s from the right where the bank has chosen that', async (text, expected) => {
    const field = await openField('money', {}, root => {
      root.mobileAppConfig.appConfigData.amountFormatMode = 'INPUT'
      root.homeCurrencyCode = 'INR'
    })
    expect([await field.type(text), field.form.value]).toEqual([expected, expected])
    // An amount of zero leaves the field empty.
    expect([await field.paste('0.0'), field.form.value]).toEqual(['', ''])
  })
})

describe('a date', () => {
  // Months in `new Date` count from 0, so 7 is August. The pattern decides how the same text is
  // read: "05-03-2024" is 3 May where the month comes first. Digits may be typed without
  // separators, names of months in full or short, and separators other than those of the pattern
  // are replaced. An empty pattern and "short" both lead to day, month and year with dashes.
  it.each([
    ['', '15082019', '15-08-2019', new Date(2019, 7, 15)],
    ['', '5/3.2024', '05-03-2024', new Date(2024, 2, 5)],
    ['MM-dd-yyyy', '05-03-2024', '05-03-2024', new Date(2024, 4, 3)],
    ['dd-MMM-yy', '15aug19', '15-Aug-19', new Date(2019, 7, 15)],
    ['dd-MMM-yy', '5 March 2026', '05-Mar-26', new Date(2026, 2, 5)],
    ['dd-MMM-yy', '15082019', '15-Aug-19', new Date(2019, 7, 15)],
    ['dd/MM/yyyy', '03042026', '03/04/2026', new Date(2026, 3, 3)],
    ['dd/MM/yyyy', '3-4-2026', '03/04/2026', new Date(2026, 3, 3)],
    ['dd,MM,yyyy', '٠٣٠٤٢٠٢٦', '03,04,2026', new Date(2026, 3, 3)],
    ['M|d|yy', '030426', '03|04|26', new Date(2026, 2, 4)],
    ['yyyy.MM.dd', '2026043', '2026.04.03', new Date(2026, 3, 3)],
    ['dd MM yyyy', '3 4 2026', '03 04 2026', new Date(2026, 3, 3)],
    ['ddMMyyyy', '3/4/2026', '03042026', new Date(2026, 3, 3)],
    ['MMMM d, yyyy', 'september302026', 'September 30, 2026', new Date(2026, 8, 30)],
    ['short', '03042026', '03-04-2026', new Date(2026, 3, 3)],
  ])('in the pattern %j, typed as %s, is %s', async (pattern, text, shown, date) => {
    const field = await openField('date', {}, root => (root.userDateFormat = pattern))
    // A date field without a date holds the text "null", not the value null and not an empty text.
    expect(field.form.value).toBe('null')
    await field.type(text)
    await field.raise('blur')
    expect([field.control().value, field.form.value, field.fault()]).toEqual([shown, date, undefined])
    // Deletes from the end, one character per round and no more rounds than there are characters.
    // A mask that put a deleted separator back would never let the field become empty.
    for (let left = shown.length; left > 0; left--) await field.paste(field.control().value.slice(0, -1))
    expect(field.form.value).toBe('null')
  })

  it.each([
    ['31-02-2024', 'Please enter a date that exists, written as DD-MM-YYYY.'],
    ['10-03', 'Please enter a date that exists, written as DD-MM-YYYY.'],
    ['09-03-2024', 'Please choose 10-03-2024 or a later date.'],
    ['10-03-2024', undefined],
    ['20-03-2024', undefined],
    ['21-03-2024', 'Please choose 20-03-2024 or an earlier date.'],
  ])('%s between two bounds: %s', async (text, fault) => {
    // The lower bound lies at 18:00, yet 10-03-2024 itself, which starts at midnight, is accepted:
    // bounds count by day and include both ends. 31-02-2024 must be refused, although `new Date`
    // would quietly roll it over to 2 March.
    const bounds = { minDate: new Date(2024, 2, 10, 18), maxDate: new Date(2024, 2, 20) }
    const field = await openField('date', { value: new Date(2024, 2, 15), ...bounds })
    await field.paste(text)
    await field.raise('blur')
    expect([field.control().value, field.fault()]).toEqual([text, fault])
    expect(field.control().getAttribute('aria-invalid')).toBe(String(Boolean(fault)))
  })

  it("hints at the customer's pattern, and names it when the date is wrong", async () => {
    const field = await openField('date', {}, root => (root.userDateFormat = 'dd/MM/yyyy'))
    // The mask inserts separators as the digits come, even where 13 can be no month. The fault is
    // there before any blur.
    expect([field.control().placeholder, await field.type('0413202')]).toEqual(['DD/MM/YYYY', '04/13/202'])
    expect(field.fault()).toBe('Please enter a date that exists, written as DD/MM/YYYY.')
  })

  // With an empty displayDateFormat the field falls back on its own dashes for day before month,
  // but follows a pattern that puts the month first. Otherwise 03-04 would be read the wrong way
  // round.
  it.each([
    ['dd/MM/yyyy', 'DD-MM-YYYY'],
    ['MM/dd/yyyy', 'MM/DD/YYYY'],
  ])(
    'where fields have no pattern of their own and the bank writes %s, it takes %s',
    async (ofBank, taken) => {
      const field = await openField('date', {}, root => {
        root.mobileAppConfig.appConfigData.displayDateFormat = ''
        root.userDateFormat = ofBank
      })
      expect(field.control().placeholder).toBe(taken)
    },
  )

  it("comes from the phone's picker, which opens on what a view model has left", async () => {
    const field = await openField('date', { value: '5-3-2024' })
    // A native date input accepts only the form yyyy-mm-dd, so the day and month left by the view
    // model are padded and reordered for it.
    expect(field.find<HTMLInputElement>('[type=date]')?.value).toBe('2024-03-05')
    await field.choose('[type=date]', '2024-12-31')
    // The chosen day is held as local midnight. `new Date('2024-12-31')` would mean midnight in
    // UTC, which is still the day before in some time zones.
    expect([field.control().value, field.form.value]).toEqual(['31-12-2024', new Date(2024, 11, 31)])
  })
})

it('keeps its secret, and stops nobody, while another page is answered in its place', async () => {
  const secret = await openField('number_password')
  const amount = await openField('money')
  await secret.type('4321')
  await amount.type('7.5.5')
  const outcome = async (visit: number) => {
    for (const { root, services } of [secret, amount]) {
      services.PageRoute.current.visit = visit
      // Both pages get a new failure that refuses secrets, once as the answer to another visit and
      // once to their own.
      root.lastFailure = { eventName: 'answer', error: {}, isRefusal: true, refusesSecrets: true }
    }
    await nextTick()
    return [secret.form.value, Boolean(amount.fault())]
  }
  const { visit } = secret.services.PageRoute.current
  // The calls run from left to right, and the foreign visit has to come first: the answer to the
  // page's own visit empties the secret for good. The bad amount blocks only while its own page is
  // the current one, and its fault returns with that page.
  expect([await outcome(visit + 1), await outcome(visit)]).toEqual([
    ['4321', false],
    ['', true],
  ])
})

it('offers options, and holds the chosen value as a text', async () => {
  const optionArray = [1, 2].map(value => ({ label: `Account ${value}`, value }))
  const field = await openField('dropdown', { optionArray, value: 2 })
  expect(field.control().value).toBe('2')
  await field.choose('select', '1')
  // A select knows only texts, so the option with the number 1 arrives as '1'. One choice raises
  // exactly one change.
  expect(field.changed.mock.calls).toEqual([['1']])
})

it('says of a drop-down that must be filled in, and has no options, that nothing can be chosen', async () => {
  const field = await openField('dropdown', { optionArray: [] })
  const note = () => field.find('.error-text')?.textContent.trim()
  // An empty list alone is no mistake. The note comes once the field is marked as required.
  expect(note()).toBeUndefined()
  field.root.pageErrorArr[MODEL] = 'required'
  await nextTick()
  expect(note()).toContain('nothing to choose from')
})

describe('a phone number', () => {
  const country = (field: Awaited<ReturnType<typeof openField>>) =>
    field.find<HTMLSelectElement>('select')?.value

  // The columns are the bank's text, the country the phone is in, and the code and number on show.
  // Ten digits of an Indian mobile open under +91 even in AE, and the phone's whereabouts count
  // only for an empty field. France is not on offer, so its number keeps its code in the text.
  // Masked numbers are left alone.
  it.each([
    ['', 'AE', '971', ''],
    ['', 'FR', '91', ''],
    ['034612345678', 'IN', '34', '612 34 56 78'],
    ['9876543210', 'IN', '91', '98765 43210'],
    ['9876543210', 'AE', '91', '98765 43210'],
    ['97450123456', 'IN', '974', '5012 3456'],
    ['09847012345', 'IN', '91', '98470 12345'],
    ['919447012345', 'IN', '91', '94470 12345'],
    ['09108025537766', 'IN', '91', '80255 37766'],
    ['0091-9447012345', 'AE', '91', '94470 12345'],
    ['+974 5012 3456', 'IN', '974', '5012 3456'],
    ['033612345678', 'IN', '91', '+33 612345678'],
    ['+45 12 34 56 78', 'IN', '91', '+45 12 34 56 78'],
    ['XXXXXX2345', 'IN', '91', 'XXXXXX2345'],
    ['974XXX2345', 'IN', '91', '974XXX2345'],
    // Each may be a number of ours, or half of one from Qatar, from Sri Lanka, or of ours behind its code.
    ['9745012345', 'IN', '91', '9745012345'],
    ['09447012345', 'IN', '91', '09447012345'],
    ['09122481234', 'IN', '91', '09122481234'],
  ])(
    'that the bank has written %j opens in %s with +%s %j, and stays',
    async (told, whereabouts, ...shown) => {
      const given = { value: told, told }
      const field = await openField('phone', given, root => (root.currentCountry = whereabouts))
      await field.raise('blur')
      expect([country(field), field.control().value]).toEqual(shown)
      // Looking at a number and leaving the field must not rewrite it, however it is shown.
      expect(field.form.value).toBe(told)
    },
  )

  // The held text has to say which country was chosen even when the number is too short. Under +91
  // it starts with 091, so 22481234 is held as 09122481234; under +974 it starts with the bare
  // code.
  it.each([
    ['91', '22481234', '22481 234', '09122481234'],
    ['91', '94470423', '94470 423', '09194470423'],
    ['974', '5012345', '5012 345', '9745012345'],
    ['91', '+91 22481234', '22481 234', '09122481234'],
  ])(
    'of +%s stays %j when the customer leaves the field, and comes back',
    async (code, text, shown, held) => {
      const field = await openField('phone')
      await field.choose('select', code)
      await field.type(text)
      await field.raise('blur')
      expect([country(field), field.control().value, field.form.value]).toEqual([code, shown, held])
      // Opened without `told`, so the text counts as one that this field wrote itself, and
      // 09122481234 splits into +91 and 22481 234. Told by the bank, the same text is shown whole.
      const again = await openField('phone', { value: held })
      await again.raise('blur')
      expect([country(again), again.control().value, again.form.value]).toEqual([code, shown, held])
    },
  )

  // A code or a leading zero that comes with the number is taken off the text and goes into the
  // chosen country. A complete Indian number is held as 0, 91 and its ten digits. A country that
  // is not on offer leaves the text untouched, plus sign and spaces included.
  it.each([
    ['type', '98-765', '98765', '09198765'],
    ['type', '+91 98765 43210', '98765 43210', '0919876543210'],
    ['type', '0098765', '0098765', '0098765'],
    ['type', '09876543210', '98765 43210', '0919876543210'],
    ['paste', '+91 98765-43210', '98765 43210', '0919876543210'],
    ['paste', '098765 43210', '98765 43210', '0919876543210'],
    ['paste', '+971 50 123 4567', '50 123 4567', '971501234567'],
    ['paste', '00971501234567', '50 123 4567', '971501234567'],
    ['paste', '\u202a+91 98765‑43210\u202c', '98765 43210', '0919876543210'],
    ['paste', '+33 6 12 34 56 78', '+33 6 12 34 56 78', '+33 6 12 34 56 78'],
  ] as const)('%s %j: %s', async (way, text, shown, held) => {
    const field = await openField('phone')
    expect([await field[way](text), field.form.value]).toEqual([shown, held])
  })

  it('follows the chosen country, which stays when the number is emptied', async () => {
    const field = await openField('phone', { value: '0919876543210' })
    await field.choose('select', '971')
    // Ten digits do not suit +971, so they lose their grouping and get a fault, but none of them
    // is lost: choosing +91 again restores the number.
    expect([field.control().value, field.fault()]).toEqual([
      '9876543210',
      'Please check the number and its country.',
    ])
    await field.choose('select', '91')
    expect([field.control().value, field.form.value]).toEqual(['98765 43210', '0919876543210'])
    await field.choose('select', '971')
    await field.paste('')
    // The model becomes empty and does not keep a bare 971, which would pass for a number.
    expect([country(field), field.form.value]).toEqual(['971', ''])
  })

  it('stays in its country while half of it looks like a whole number of ours', async () => {
    const field = await openField('phone')
    await field.choose('select', '974')
    // After seven digits the held text is 9745012345, ten digits that could also be an Indian
    // number. The chosen country must win over that reading.
    await field.type('50123456')
    expect([country(field), field.form.value]).toEqual(['974', '97450123456'])
  })

  it.each([
    ['94470423', 'Please enter an Indian number of 10 digits.'],
    ['94470 42310', undefined],
    ['+94 7123456', undefined],
    ['', undefined],
  ])('that gets messages, typed as %j, says whether it is too short', async (text, fault) => {
    const field = await openField('phone', { value: '94470', told: '94470', isMobile: true })
    // A short number from the bank is not held against the customer before anything is changed.
    // Afterwards an Indian number needs ten digits, while one with another code, or none at all,
    // is not measured by that.
    expect(field.fault()).toBeUndefined()
    await field.choose('select', '91')
    await field.paste(text)
    await field.raise('blur')
    expect(field.fault()).toBe(fault)
  })

  it('gets its country once the countries are there', async () => {
    const empty = ({ PhoneFormatConfigProcessor }: Services) =>
      readDocuments([PhoneFormatConfigProcessor], {})
    let emptied: Promise<unknown> | undefined
    // The promise is kept because the field opens while the empty list of countries is still being
    // read.
    const field = await openField('phone', {}, (_root, services) => (emptied = empty(services)))
    await emptied
    await field.type('9745012345')
    await field.raise('blur')
    expect([country(field), field.form.value]).toEqual([undefined, '9745012345'])
    await readDocuments([field.services.PhoneFormatConfigProcessor])
    await nextTick()
    // The number was typed before any country was known and is completed when the list arrives.
    // Since the customer typed it, it counts as an Indian one; the same ten digits told by the
    // bank would be left in doubt.
    expect([country(field), field.form.value]).toEqual(['91', '0919745012345'])
  })

  it("is one of the bank's own country where none is asked for, wherever the phone is", async () => {
    const field = await openField('phone', { countryDropdown: false }, root => (root.currentCountry = 'AE'))
    await field.type('9876543210')
    // Without a choice of country the model holds the bare ten digits, with no 091 in front. A
    // foreign number stays on the screen, but is refused.
    expect([country(field), field.form.value]).toEqual([undefined, '9876543210'])
    await field.paste('+971 50 123 4567')
    expect([field.control().value, field.fault()]).toEqual([
      '+971 50 123 4567',
      'Please enter an Indian number of 10 digits.',
    ])
  })
})

// An unknown kind, an unknown row and a drop-down without options each show an error in place of a
// field. The cast lets "colour" through, which the types would refuse.
it.each<[string, object]>([
  ['colour', {}],
  ['text', { displayRow: 'third' }],
  ['dropdown', {}],
])('says that it can not be %s with %j', async (type, props) => {
  expect((await openField(type as FieldKind, props)).find('p')?.textContent).toBe(`ERROR! ${type}`)
})

it.each(['material', 'classic'])('lets only an optional drop-down go back to no choice: %s', async style => {
  const props = { value: 'a', optionArray: [{ label: 'A', value: 'a' }] }
  const open = async (type: FieldKind) => {
    const field = await openField(type, props, root => (root.inputStyle = style))
    // The control may not be there at once, so the test waits for it.
    await expect.poll(() => field.find('select')).not.toBeNull()
    return field
  }
  // The one child is the option A. The optional kind has an empty choice besides, and choosing it
  // leaves an empty text in the model.
  expect((await open('dropdown')).control().children).toHaveLength(1)
  const optional = await open('dropdown_optional')
  await optional.choose('select', '')
  expect(optional.form.value).toBe('')
})

describe('the classic style', () => {
  async function openClassic(type: FieldKind, props = {}) {
    const field = await openField(type, props, root => (root.inputStyle = 'classic'))
    // Either a classic control or an error text ends the wait, so that kinds which this style
    // lacks do not run into the time limit.
    await expect.poll(() => field.find('.classic, .error-text')).not.toBeNull()
    return field
  }

  it('filters alike, and marks a mistake around the control', async () => {
    const field = await openClassic('number')
    expect([await field.type('1 2'), field.control().placeholder]).toEqual(['12', 'Label'])
    field.root.pageErrorArr = { [MODEL]: 'required' }
    await nextTick()
    // The mark belongs on an element around the control, not on the input itself.
    expect(field.find('.bottom-line-error')).not.toBe(field.control())
    expect(field.find('.warning-text')?.textContent).toBe(' ! ')
  })

  it.each<FieldKind>(['money', 'money-currency'])('takes amounts, as %s', async type => {
    const field = await openClassic(type, { relatedField: 'INR' })
    await field.raise('focus')
    await field.type('1250.5')
    await field.raise('blur')
    expect([field.control().value, field.control().placeholder]).toEqual(['1,250.50', 'Label'])
  })

  it('lacks some kinds', async () => {
    expect((await openClassic('mail_Id')).find('p')?.textContent).toBe('ERROR! mail_Id')
  })
})
