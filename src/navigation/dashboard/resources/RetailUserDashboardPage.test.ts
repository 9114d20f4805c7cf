/*
 * Checks how replies of the bank open, refresh or replace the customer's session, and what the
 * dashboard and the page for switching profiles make of it. The customer records come from the
 * simulated bank, changed as a case needs. Some tests open a page with such a reply; others hand
 * replies straight to `openSession`, or to `arrive` together with the name of the current page.
 * What they expect is read from the page, the root scope and local storage.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { ActionProcessor } from '@/processors/ActionProcessor'
import type { ResponseRecord } from '@/utils/connection/messages'
import type { CustomerInfo } from '@/viewModels/dashboard/customerInfo'
import { Bank } from '../../../../simulator/bank/Bank'
import { customerInfo } from '../../../../simulator/bank/signIn/customerInfo'
import { openPage, startedContext } from '@tests/fixtures/context'
import RetailUserDashboardPage from './RetailUserDashboardPage.vue'
import SwitchProfilePage from './SwitchProfilePage.vue'

/**
 * Signs the sample customer in at a fresh bank, so that no test sees the changes of another.
 * `changes` replaces whole fields: an empty list given here leaves nothing of the sample's list.
 */
function record(changes: Partial<CustomerInfo> = {}, Format = 'dd-MM-yyyy'): CustomerInfo {
  const bank = new Bank()
  const info = customerInfo(bank.sessions.begin(bank.customer('retail')))
  info.UserAppPrefrences.Formatting.date.Format = Format
  return { ...info, ...changes }
}
const replyOf = (...made: Parameters<typeof record>) => ({ responsesList: [record(...made)] })
/**
 * The user id is filled in beforehand, as if typed at sign-in; the first test expects to find it
 * in storage.
 */
const open = (reply: object) =>
  openPage(RetailUserDashboardPage, ({ fields }) => (fields.corvaneUserCorporateId = 'retail'), reply)

beforeEach(() => {
  // The dashboard stores the customer here, so each test has to begin without the one before.
  localStorage.clear()
  vi.spyOn(ActionProcessor.prototype, 'leadsToPage').mockReturnValue(true)
})

it('remembers the customer as the sign-in reply names her', async () => {
  const { root, find } = await open(replyOf())
  expect(find('h1')?.textContent).toContain('Meera Pillai')
  expect({ ...localStorage }).toMatchObject({ userId: 'retail', name: 'Meera Pillai', custid: '100042317' })
  expect(root).toMatchObject({
    fields: { masterUserID: 'retail' },
    dashboard: { unreadMailCount: '(2)', userType: '1' },
    homeCurrencyCode: 'INR',
  })
})

// The sign-in told of yesterday, and no later reply may change that, not even a full record that
// says now. Balances do follow a refresh: 7.50 replaces 48,250.75, whereas the list of deposits to
// choose from, with its 1.00, leaves the accounts alone.
it.each([
  ['another reply', { message: 'Done' }, '48,250.75'],
  [
    'a list of deposits to choose from',
    { depositAccountsList: [{ accountId: '1', balance: '1.00 INR' }] },
    '48,250.75',
  ],
  ['a refresh', record({ lastLogin: 'now', operativeAccountsList: [] }), '2,03,195.00'],
  ['a refresh of one list', { operativeAccountsList: [{ accountIndex: 0, balance: '7.50 INR' }] }, '7.50'],
])('keeps the customer and her last sign-in when %s leads home', async (_case, arriving, balance) => {
  // The session is opened before the page, so the reply given to the page is the second one.
  const { find } = await openPage(
    RetailUserDashboardPage,
    ({ dashboard }) => dashboard.openSession(replyOf({ lastLogin: 'yesterday' })),
    { responsesList: [arriving] },
  )
  expect(find('.greeting')?.textContent).toMatch(/Meera Pillai.*yesterday/)
  expect(find('.carousel')?.textContent).toContain(balance)
  expect(find('.features')?.textContent).toContain('Send money')
})

it('shows no deposits any more once a refresh brings accounts without them', async () => {
  const { root } = await open(replyOf())
  const { operativeAccountsList } = record()
  const cards = { errorMessage: 'Your cards can’t be shown now' }
  // Null stands for no deposits and has to end as an empty list. The record with the error message
  // must not keep the accounts beside it from being taken over.
  root.dashboard.openSession({
    responsesList: [{ operativeAccountsList, depositAccountsList: null }, cards],
  })
  expect(root.fields.customerInfo).toMatchObject({ depositAccountsList: [], operativeAccountsList })
})

it('opens for a customer of whom the bank tells next to nothing', async () => {
  const { find } = await open({ responsesList: [{ customerName: 'Meera Pillai' }] })
  expect(find('h1')?.textContent).toContain('Meera Pillai')
})

// The patterns are anchored at the start, so they check which button comes first. Undefined
// overrides the sample's own options, and bills then lead the row.
it.each([
  [['MBMOV'], /^Send moneyBills/],
  [['CPMNSS'], /^PayeesBills/],
  [undefined, /^Bills/],
])('offers what the menu options %s allow', async (MenuOptionList, buttons) => {
  const { find } = await open(replyOf({ MenuOptionList }))
  const names = [...find('.features')!.querySelectorAll('span')].map(name => name.textContent)
  expect(names.join('')).toMatch(buttons)
})

it('reads the dates of the next customer by their own pattern', async () => {
  const { root } = await open(replyOf())
  root.dashboard.openSession(replyOf({ Cust_Id: '2' }, 'MM-dd-yyyy'))
  // Months count from 0 in a `Date`, so this is the 4th of March. By the first customer's pattern
  // the same text would be the 3rd of April.
  expect(root.formatServerDate('03-04-2024')).toEqual(new Date(2024, 2, 4))
})

it('opens the session on another page with the reply to the sign-in, and with that of another profile', async () => {
  const { root, services } = await startedContext()
  const { dashboard, fields } = root
  const current = vi.spyOn(services.ActionProcessor, 'getCurrentPage')
  const arrive = (page: string, ...responsesList: ResponseRecord[]) => {
    // The page has to be set first, since the same reply has a different effect depending on where
    // it arrives.
    current.mockReturnValue(page)
    dashboard.arrive({ responsesList })
  }
  const { UserAppPrefrences, ...others } = record()
  // The customer is spread over several records, as one reply may bring them. The empty menu
  // options in the first must not win over the full ones in the second.
  const signedIn = [{ message: 'Welcome', MenuOptionList: [] }, others, { UserAppPrefrences }]
  // While this is on, a reply that asks for a code opens no session, though it carries a name and
  // a customer id.
  root.stepupAuthentication.isEnabled = true
  arrive('StepupAuthenticateOTPPage', { action: 'SMS_OTP', customerName: 'M***', Cust_Id: '7' })
  root.stepupAuthentication.isEnabled = false
  arrive('SwitchProfilePage', ...signedIn)
  arrive('ServicesLandingPage', { message: 'A new code was sent.' })
  // Neither the customer's records on the page for switching profiles nor a bare message after
  // them may open a session.
  expect(fields.customerInfo).toBeNull()

  arrive('ServicesLandingPage', ...signedIn)
  expect(root).toMatchObject({ userDateFormat: 'dd-MM-yyyy', homeCurrencyCode: 'INR' })
  expect(dashboard.menuOptionList).toEqual(others.MenuOptionList)
  expect(root.menuProfile.menuItems.menuUserAccessList).not.toEqual([])

  const abroad = record({ Cust_Id: '2', customerName: 'Bo', userType: '2' }, 'MM-dd-yyyy')
  abroad.UserAppPrefrences.Formatting.currency.code = 'USD'
  fields.selectAcccountMax = 3
  // With a session open, another customer's record on an ordinary page is no sign-in: the name,
  // the date pattern and the 3 set above have to stay.
  arrive('PayeeLandingPage', abroad)
  expect([dashboard.customerName, root.userDateFormat, fields.selectAcccountMax]).toEqual([
    'Meera Pillai',
    'dd-MM-yyyy',
    3,
  ])

  arrive('SwitchProfilePage', ...signedIn)
  // The same record does open a session now, because the reply before it arrived on the page for
  // switching profiles.
  arrive('ServicesLandingPage', abroad)
  expect(root).toMatchObject({ userDateFormat: 'MM-dd-yyyy', homeCurrencyCode: 'USD' })
  expect(dashboard).toMatchObject({ customerName: 'Bo', userType: '2' })
})

it('forgets what was known of the profile that the user turns away from', async () => {
  const { root } = await open(replyOf())
  root.myProfile.showPhoto('photo')
  // Opening the session again for the same customer keeps the photo; only the other customer id
  // below drops it.
  root.dashboard.openSession(replyOf())
  expect(root.myProfile.userProfilePicPresent).toBe(true)
  root.dashboard.openSession(replyOf({ Cust_Id: '2' }))
  expect(root.myProfile).toMatchObject({ userProfilePic: undefined, userProfilePicPresent: false })
})

// Midnight is written with 00 and noon with 12. A 24-hour time is turned into a 12-hour one, with
// missing seconds as 00, so 22:10 becomes 10:10:00 PM. Text that can't be read as a date gives an
// empty time.
it.each([
  ['26-02-2015 02:30:34 PM', 'dd-MM-yyyy', '02:30:34 PM'],
  ['26-02-2015 12:05:09 AM', 'dd-MM-yyyy', '00:05:09 AM'],
  ['2015-02-26T12:05:09', 'dd-MM-yyyy', '12:05:09 PM'],
  ['17,08,2016 10:10:40 AM', 'dd,MM,yyyy', '10:10:40 AM'],
  ['17:08:16 22:10', 'dd:MM:yy', '10:10:00 PM'],
  ['the other day', 'dd/MM/yyyy', ''],
])('takes the time of day out of %s', async (lastLogin, pattern, time) => {
  const { root } = await open(replyOf({ lastLogin }, pattern))
  expect(root.dashboard.loginTime).toBe(time)
})

// The flag counts in either case, so of Y, N and y the profiles at 0 and 2 are offered. With none
// enabled the page raises `onProfileClick` without a tap.
it.each([
  [['Y', 'N', 'y'], ['0', '2'], []],
  [['N'], [], ['onProfileClick']],
])('offers the profiles that are enabled, or goes on by itself: %s', async (flags, offered, raised) => {
  const relationshipDetails_rec = flags.map((is_relationship_enabled, at) => ({
    relationship_id: String(at),
    profile_type: 'RET',
    is_relationship_enabled,
  }))
  const invocationResult = { relationshipDetails: { relationshipDetails_rec } }
  const { root, events } = await openPage(SwitchProfilePage, undefined, { invocationResult })
  expect(root.dashboard.relationShipDetails?.map(profile => profile.relationship_id)).toEqual(offered)
  expect(events).toEqual(raised)
})
