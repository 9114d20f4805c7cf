/*
 * Types phone numbers into the mounted contact form and compares the parts that are sent with
 * those received. A number is joined from its parts into a formatted field when the form opens,
 * and split again on Continue: one left alone returns as received, one that was changed is cut up
 * anew. The last two tests leave numbers aside and look at when the form is kept and at the ticked
 * preferences.
 */
import { nextTick } from 'vue'
import { expect, it } from 'vitest'
import UpdateContactDetailPage from '@/navigation/contactDetails/resources/UpdateContactDetailPage.vue'
import { openPage, startedContext } from '@tests/fixtures/context'

const phone = (name: string, [country, city, local]: string[]) => ({
  [`${name}Country`]: country,
  [`${name}City`]: city,
  [`${name}LocalCode`]: local,
})
const HOME = 'myProfile.updateContactModel.homePhoneNumberComplete'

async function openForm(number: string[], more = {}) {
  const record = {
    ...phone('mobileNumber', ['91', '944', '7042317']),
    ...phone('homePhoneNumber', number),
    ...phone('workPhoneNumber', ['91', '022', '23456789']),
    ...more,
  }
  const form = await openPage(UpdateContactDetailPage, undefined, { responsesList: [record] }, [
    'contactDetails',
  ])
  await nextTick()
  return {
    ...form,
    record,
    model: form.root.myProfile.updateContactModel,
    /** Key by key, in the same field all the time. */
    async typeHome(text: string): Promise<void> {
      // The value is read again for each key, so a key is added to what the field has made of the
      // ones before it.
      const control = form.find<HTMLInputElement>(`[id="${HOME}"]`)!
      await form.type(HOME, '')
      for (const key of text) await form.type(HOME, control.value + key)
    },
  }
}

it.each([
  ['with a city of three digits', ['91', '491', '2527364']],
  ['with a city of two digits', ['091', '22', '23456789']],
  ['with a zero before the city', ['91', '0491', '2527364']],
  ['that is longer than others', ['91', '491', '252736400']],
  ['without its city', ['91', '', '22481234']],
  ['without a country', ['', '984', '7012345']],
  ['of a country with its plus', ['+91', '491', '2527364']],
  ['from Australia, without its area', ['61', '', '93741234']],
  ['of a country that the app doesn’t know', ['33', '1', '23456789']],
  ['of such a country, as long as one of the bank’s own', ['45', '', '12345678']],
  ['that is none', ['', '', '']],
])('a number %s goes back as it came', async (_case, home) => {
  const { record, model, tap, events } = await openForm(home)
  await tap('Continue')
  expect(events).toEqual(['onCCConfirmClick'])
  // The record holds the mobile and work numbers too, so these must come back unchanged as well.
  expect(model).toMatchObject(record)
})

const INDIAN = ['91', '22', '23456789']
const DANISH = ['45', '', '12345678']
// A changed number gets its country padded to three digits, 45 to 045. The received city is kept
// if the number still starts with it: 2248 1234 gives 22 and 481234. 98470 12345 does not, and is
// cut after three digits into 984 and 7012345. The Danish number came without a city, so a new one
// is cut the same way.
it.each([
  [INDIAN, '', ['', '', '']],
  [INDIAN, '22 2345 6780', ['091', '22', '23456780']],
  [INDIAN, '98470 12345', ['091', '984', '7012345']],
  [INDIAN, '2248 1234', ['091', '22', '481234']],
  [INDIAN, '+971 22 345 6789', ['971', '223', '456789']],
  [INDIAN, '(0491) 254 2390', ['091', '491', '2542390']],
  [INDIAN, '0091 491 254 2390', ['091', '491', '2542390']],
  [DANISH, '+91 491 254 2390', ['091', '491', '2542390']],
  [DANISH, '0491 254 2390', ['091', '491', '2542390']],
  [DANISH, '+45 12 34 56 79', ['045', '123', '45679']],
  [DANISH, '0045 12345679', ['045', '123', '45679']],
])('%j that is changed to "%s" is sent as %j', async (received, typed, sent) => {
  const { model, tap, typeHome, events } = await openForm(received)
  await typeHome(typed)
  await tap('Continue')
  expect(model).toMatchObject(phone('homePhoneNumber', sent))
  expect(events).toEqual(['onCCConfirmClick'])
})

it('a city’s code has no zero behind that of the country, and gets it back with a changed number', async () => {
  const { model, tap, type, find } = await openForm(['91', '080', '25537766'])
  // The field leaves out the zero of 080. On the way back 8025537767 begins with 80, so the
  // received 080 is sent as the city and 25537767 as the rest.
  expect(find<HTMLInputElement>(`[id="${HOME}"]`)?.value).toBe('80255 37766')
  await type(HOME, '80255 37767')
  await tap('Continue')
  expect(model).toMatchObject(phone('homePhoneNumber', ['091', '080', '25537767']))
})

it('a number of another country stays one, also when its digits could be of the bank’s own', async () => {
  const { model, tap, type, find } = await openForm(['', '', ''])
  const country = find<HTMLSelectElement>(`[id="${HOME}__countryCode__"]`)!
  country.value = '880'
  // Setting the value from a script fires no event, so the change is dispatched by hand.
  country.dispatchEvent(new Event('change', { bubbles: true }))
  await type(HOME, '123 4567')
  await tap('Continue')
  expect(model).toMatchObject(phone('homePhoneNumber', ['880', '123', '4567']))
})

it('keeps the form once after its confirmation and after an error, and forgets it on the next visit', async () => {
  const { root, model, record } = await openForm(['91', '491', '2527364'], {
    workEmailId: 'meera@dairy.example',
  })
  const open = () => root.myProfile.initUpdateContactDetails([record])
  Object.assign(model, { workEmail: 'typed@dairy.example', isBack: true })
  open()
  expect(model.workEmail).toBe('typed@dairy.example')
  // The opening above has used up isBack, so here it is the error alone that keeps the form.
  root.myProfile.initUpdateContactDetails([{ errorMessage: 'Please try again later.' }])
  expect(model.workEmail).toBe('typed@dairy.example')
  open()
  expect(model.workEmail).toBe('meera@dairy.example')
})

it('has one preference of each kind, or none', async () => {
  const { root } = await startedContext(['contactDetails'])
  const { myProfile } = root
  const { updateContactModel: model } = myProfile
  myProfile.initUpdateContactDetails([{ preferredPhone: 'HOMEPH1', preferredEMail: 'WORKEML' }])
  // The flags stand for home, work and mobile. Home is ticked already, and the handler has to
  // clear it once mobile is ticked as well.
  model.phn[2] = true
  myProfile.checkPhnPreference('CELLPH', 2)
  expect([model.prefPhn, model.phn]).toEqual(['CELLPH', [false, false, true]])
  // With work unticked no flag is left, so prefEmail becomes empty although WORKEML is passed in.
  model.email[0] = false
  myProfile.checkEmailPreference('WORKEML', 0)
  expect([model.prefEmail, model.email]).toEqual(['', [false, false]])
})
