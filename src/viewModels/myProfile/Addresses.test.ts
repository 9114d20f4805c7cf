/*
 * Follows the addresses from the bank's record into the form and on to what is sent and confirmed.
 * Tests that use `opened` enter through openAddresses and then change the model directly. Server
 * answers are queued on ActionProcessor.setEvent, so their order has to match the calls; the last
 * test mounts the confirmation page instead.
 */
import { expect, it, vi } from 'vitest'
import type { ResponseRecord } from '@/utils/connection/messages'
import ConfirmationPage from '@/navigation/addresses/resources/UpdateAddressConfirmationPage.vue'
import { openPage, startedContext } from '@tests/fixtures/context'

const states = (...names: string[]) => names.map(value => ({ value, content: value }))
/**
 * The date has its month first, the postal code is a number, "long ago" is no date and one country
 * has no value; the first test shows what becomes of them.
 */
const ADDRESSES: ResponseRecord = {
  preferredAddress: 'Mailing',
  firstName: 'Meera',
  communicationAddressLineOne: '14 Temple Road',
  communicationCity: 'Palakkad',
  communicationCountry: 'IN',
  communicationState: 'Kerala',
  communicationAddressSince: '07/15/2010',
  workCity: 'Ottapalam',
  workCountry: 'IN',
  workPostalCode: 679101,
  workAddressSince: 'long ago',
  cocdArrayCountry: [{ value: 'IN', content: 'India' }, { content: 'Nowhere' }],
  stateArray: states('Kerala'),
  stateArrayComm: states('Kerala', 'Goa'),
}

async function opened() {
  const { root, services } = await startedContext(['addresses'])
  const { myProfile } = root
  myProfile.openAddresses('all', [ADDRESSES])
  return { root, services, myProfile, model: myProfile.updateAddressModel }
}

it('takes the addresses once, until they are opened anew', async () => {
  const { myProfile, model } = await opened()
  // Month 6 is July, as months count from zero. The country without a value is dropped, and
  // Mailing is the middle flag of three.
  expect(model).toMatchObject({
    firstName: 'Meera',
    communicationAddressSince: new Date(2010, 6, 15),
    workPostalCode: '679101',
    workAddressSince: '',
    cocdCountryCodes: [{ value: 'IN' }],
    prefferedAdd: [false, true, false],
  })
  model.workCity = 'Thrissur'
  // addressIntialized is set by now, so the same records no longer overwrite the city.
  myProfile.initUpdateAddressDetails([ADDRESSES])
  expect(model.workCity).toBe('Thrissur')
  model.isBack = true
  myProfile.openAddresses('all', [ADDRESSES])
  expect(model.workCity).toBe('Thrissur')
  // isBack held for the opening above only; this one resets the model before it takes the records.
  myProfile.openAddresses('all', [ADDRESSES])
  expect(model.workCity).toBe('Ottapalam')
  model.workCity = 'Thrissur'
  myProfile.openAddresses('all', [{ errorMessage: 'Refused' }])
  expect(model.workCity).toBe('Thrissur')
})

it('another country empties what no longer fits, at that address only', async () => {
  const { services, myProfile, model } = await opened()
  const setEvent = vi.spyOn(services.ActionProcessor, 'setEvent')
  setEvent.mockResolvedValueOnce({
    responsesList: [{ stateFetch: 'Y', activeTab: 'work', stateArray: states('Galicia') }],
  })
  await myProfile.changeCountry('work', 'ES')
  // The form shows all addresses here, so the event names the kind; a page with a single address
  // would send onCountrySelect.
  expect(setEvent).toHaveBeenLastCalledWith('onCountrySelectWork', true)
  expect(model).toMatchObject({
    ...{ workCountry: 'ES', workCity: '', workPostalCode: '', StateCodeWork: states('Galicia') },
    ...{ communicationCity: 'Palakkad', StateCodeComm: states('Kerala', 'Goa') },
  })
  // An empty record still counts as an answer: the new country stays, with no states to choose
  // from.
  setEvent.mockResolvedValueOnce({ responsesList: [{}] })
  await myProfile.changeCountry('work', 'IN')
  expect(model).toMatchObject({ workCountry: 'IN', StateCodeWork: [] })
  // The queue is used up in turn, first the rejection, then the refusal. After either,
  // changeCountry puts IN back, and Kerala is still there.
  setEvent.mockRejectedValueOnce(new Error())
  setEvent.mockResolvedValueOnce({ responsesList: [{ errorMessage: 'Refused' }] })
  for (const _ of ['lost', 'refused']) {
    await myProfile.changeCountry('communication', 'ES')
    expect(model).toMatchObject({ communicationCountry: 'IN', communicationState: 'Kerala' })
  }
})

it('asks for the preferred address, and for the rest of any that is begun', async () => {
  const { myProfile, model } = await opened()
  expect(model.isAsked).toMatchObject({ communication: true, workState: true, permanent: false })
  // The country IN remains, so a country alone does not begin an address.
  model.workCity = model.workPostalCode = ''
  expect(model.isAsked.work).toBe(false)
  myProfile.checkAddressPreference('Home', 2)
  expect(model.prefferedAdd).toEqual([false, false, true])
  expect(model.isAsked).toMatchObject({ permanent: true, permanentState: false })
})

it('sends no day for what is none, shows the others with the month first, and forgets all at sign-out', async () => {
  const { services, myProfile, model } = await opened()
  model.permanentAddressSince = 'null'
  myProfile.updateAddressDetail()
  expect(model.permanentAddressSince).toBe('')
  // The day is held as a Date and written back with its month first.
  expect(model.entered.communicationAddressSince).toBe('07/15/2010')
  services.FeatureLoader.forget()
  expect(myProfile.updateAddressModel).toMatchObject({
    firstName: '',
    StateCodeComm: [],
    communicationAddressSince: '',
  })
  expect(myProfile.addressIntialized).toBe(false)
})

it('has days confirmed as the bank writes them, whichever part comes first', async () => {
  const reply = { responsesList: [{ workAddressSince: '15/07/2010', permanentAddressSince: '07/16/2010' }] }
  await openPage(ConfirmationPage, undefined, reply, ['addresses'])
  const shown = [...document.body.lastElementChild!.querySelectorAll('.cor-value')]
  // 15 cannot be a month, so the first day stays as it came; 07/16 is read with the month first
  // and shown as 16-07.
  expect(shown.map(({ textContent }) => textContent?.trim())).toEqual(['15/07/2010', '16-07-2010'])
})
