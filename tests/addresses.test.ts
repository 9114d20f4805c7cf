/*
 * Plays changes of address by three customers: one with the home, work and postal address together
 * on a page, one who goes from address to address, and a company that needs an approver. The
 * journeys check what the form keeps or forgets, then what the confirmation shows, and in two of
 * them what the simulated bank has stored in the end.
 */
import { expect, it } from 'vitest'
import { detailsOf } from '../simulator/bank/identity/people'
import { useApp } from './app'
import { loseConnection, pressBackKey, regainConnection } from './phone'
import {
  authorise,
  chooseInMenu,
  CODE,
  field,
  fillIn,
  openInProfile,
  readResult,
  readRows,
  section,
  sees,
  seesHeading,
  submit,
  takeMessage,
  tap,
  tapRow,
  valueOf,
} from './words'

const app = useApp()

const home = () => section('Home address')
const work = () => section('Work address')
const postal = () => section('Postal address')

/**
 * State and country are left out, because the journey fills them in itself to see how they affect
 * the other fields.
 */
const OFFICE = {
  'House and street': '3 Canal Road',
  Town: 'Ottapalam',
  'PIN code': '679101',
  'At this address since (optional)': '01-04-2019',
}

it('gets letters at work from now on', async () => {
  await app.signIn()
  await openInProfile('Addresses')
  await submit()
  expect(await takeMessage()).toContain('not changed anything')
  // Marking the empty work address as preferred makes its other fields required, so this alone is
  // refused.
  await fillIn({ Preferred: true }, work())
  await submit()
  expect(await takeMessage()).toContain('marked fields')

  await fillIn({ Country: 'Spain' }, work())
  await fillIn({ State: 'Galicia', ...OFFICE }, work())
  await fillIn({ Country: 'India' }, work())
  // Going from Spain back to India empties the work address. The check polls because this needn't
  // have happened yet when the country is chosen; the home address must stay as it was.
  await expect.poll(() => valueOf('Town', work())).toBe('')
  expect(await valueOf('Town', home())).toBe('Palakkad')
  await fillIn({ State: 'Kerala', ...OFFICE, 'PIN code': '9101' }, work())
  await submit()
  expect(await takeMessage()).toContain('PIN code of your work address')
  await fillIn({ 'PIN code': '679101' }, work())
  await submit()

  // The text goes on after the country, so it is cut at the first "India" to compare just the work
  // address.
  const [atWork] = (await readRows()).Address!.split('\nIndia')
  expect(atWork).toBe('3 Canal Road\nKerala\nOttapalam - 679101')
  await sees('Work address (Preferred)')
  await pressBackKey()
  expect(await valueOf('Town', work())).toBe('Ottapalam')
  await submit()
  await authorise(CODE)
  expect(await readResult()).toContain('Your addresses are changed')
  expect(detailsOf(app.customer())).toMatchObject({ address: '3 Canal Road', city: 'Ottapalam' })

  await pressBackKey()
  await tapRow('Addresses')
  expect(await field('Preferred', work()).isChecked()).toBe(true)
  // This change is never submitted. Entering from the profile again must drop it and show the
  // stored town.
  await fillIn({ Town: 'Thrissur' }, work())
  await openInProfile('Addresses')
  expect(await valueOf('Town', work())).toBe('Ottapalam')
})

it('keeps what was changed from one address to the next, and on the way back from the confirmation', async () => {
  await app.signIn('everything')
  await chooseInMenu('Postal address')
  await fillIn({ Town: 'Ottapalam' })
  await tap('Others')
  await tap('Home address')
  await seesHeading('Home address')
  expect(await valueOf('Town')).toBe('Palakkad')
  await fillIn({ 'My preferred address': true, Town: 'Thrissur' })
  // Two ways in which fetching the states of another country can fail. After both, the form must
  // still hold the old country and the edited town, not a mixture.
  for (const begin of [loseConnection, () => app.bank.failNext('AddressStatesService', 'businessError')]) {
    await begin()
    await fillIn({ Country: 'Spain' })
    await takeMessage()
    // The country is read as the option's value, "IN", though it is chosen by its label.
    expect([await valueOf('Town'), await valueOf('Country')]).toEqual(['Thrissur', 'IN'])
    await regainConnection()
  }
  await submit()
  expect((await readRows()).Address).toMatch(/Ottapalam - 678001[^]*Thrissur - 678001/)
  await sees('Home address (Preferred)')
  await tap('Back')
  await seesHeading('Home address')
  expect(await valueOf('Town')).toBe('Thrissur')
  await tap('Others')
  await tap('Work address')
  await seesHeading('Addresses')
  expect(await valueOf('Town', postal())).toBe('Ottapalam')
  // The page with several addresses must have scrolled to the one chosen: its top edge has to come
  // within 400 pixels of the top of the screen.
  await expect.poll(() => work().evaluate(one => one.getBoundingClientRect().top)).toBeLessThan(400)

  await chooseInMenu('Postal address')
  expect(await valueOf('Town')).toBe('Palakkad')
})

it('a company’s new address waits for its approvers', async () => {
  await app.signIn('company')
  await openInProfile('Addresses')
  await fillIn({ Town: 'Ottapalam' }, postal())
  await submit()
  await authorise(CODE, { Director: 'anita.rao' })
  expect(await readResult()).toContain('Waits for approval by anita.rao')
  // Read from the bank's own data: the old town has to stand until the approval in the next step.
  expect(detailsOf(app.customer('company')).city).toBe('Palakkad')
  app.approveAll()
  expect(detailsOf(app.customer('company')).city).toBe('Ottapalam')
})
