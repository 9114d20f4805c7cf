/*
 * Mounts the sign-in page with the real root scope and view models, and checks which events it
 * raises and what it leaves in `root`. Only the edges are faked: the phone's authenticator is a
 * mock that stays silent until a test calls one of its callbacks, and events end in an array
 * instead of a workflow. Most password cases go through `openForm`, and most MPIN cases through
 * `signIn`, which stops while the request to the phone is still unanswered. Storage, the document
 * and the mocks' calls outlive a test, so they are emptied before the next one.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest'
import { nextTick } from 'vue'
import type { RootScope } from '@/controllers/RootScope'
import RetailUserLoginPageOld from '@/navigation/userIds/resources/RetailUserLoginPageOld.vue'
import { vAzor } from '@/plugins/native'
import { ActionProcessor } from '@/processors/ActionProcessor'
import { openPage } from '@tests/fixtures/context'
import RetailUserLoginPage from './RetailUserLoginPage.vue'

// Vitest lifts this above the imports, so the page gets the mock too. The module's other exports
// stay real. The mock returns nothing and calls no callback, which leaves a request open until a
// test answers it.
vi.mock('@/plugins/native', async original => ({ ...(await original<object>()), vAzor: vi.fn() }))

const USER_ID = 'fields.corvaneUserCorporateId'
const SECRET = 'fields.corvaneUserPassword'

/**
 * Passed as `prepare`, so the build type is set before the page mounts. It changes the copy of the
 * configuration made for this page, and the next test starts from the untouched document.
 */
const withMPIN = ({ appVersionDetails }: RootScope) => {
  appVersionDetails.appConfigParams[1].BUILDTYPE = 'MPIN'
}

/** What the phone's authenticator does with the last request. */
function authenticator() {
  // Destructuring throws if the phone was never asked, so a test that gets past here has proved
  // that a request went out.
  const [success, failure, action, options] = vi.mocked(vAzor).mock.lastCall!
  return { success, failure, request: [action, options] }
}

/**
 * For tests that begin after the agreement, with the events of loading already forgotten.
 */
async function openForm(prepare?: (root: RootScope) => void) {
  const page = await openPage(RetailUserLoginPage, prepare)
  await page.tap('I agree')
  // Emptied in place, because the fixture goes on pushing to this very array.
  page.events.length = 0
  return page
}

beforeEach(() => {
  // A user ID remembered by one test would make the next page greet that customer instead of
  // asking who they are.
  localStorage.clear()
  // Pages are never unmounted by the fixture, so their elements would pile up in the body.
  document.body.innerHTML = ''
  // Forgets calls only. Without it `mock.calls[0]` and `lastCall` could belong to an earlier
  // test's request.
  vi.clearAllMocks()
  vi.spyOn(ActionProcessor.prototype, 'isOnPage').mockReturnValue(true)
})

describe('the sign-in page', () => {
  it('shows the form once the customer agrees, and starts empty', async () => {
    // Opened without `openForm`, since that would drop the `onLoginLoad` expected below. The old
    // values are there before mounting, so finding them empty shows that the page cleared them.
    const page = await openPage(RetailUserLoginPage, ({ fields }) => {
      Object.assign(fields, { corvaneUserPassword: 'old', corvaneUserSessionId: 'old' })
    })
    expect(page.find('form')).toBeNull()
    await page.tap('I agree')
    expect(page.find('form')).not.toBeNull()
    expect(page.root.fields).toMatchObject({ corvaneUserPassword: '', corvaneUserSessionId: '' })
    expect(page.events).toEqual(['onLoginLoad'])
  })

  it('says once why the bank has let nobody in whose password has expired', async () => {
    const errorMessage = 'Your login password has expired.'
    const page = await openPage(RetailUserLoginPage, root => {
      withMPIN(root)
      root.forcePasswordModel = { errorMessage, forceLoginPassword: 'TRUE' }
    })
    expect(page.find('[role=alert]')?.textContent).toBe(errorMessage)
    // The emptied model is what makes it "once": nothing is left for a later visit to show.
    expect(page.root.forcePasswordModel).toEqual({})
  })

  it('greets a remembered customer, whose user ID outlasts whatever empties the form', async () => {
    // Stored before the page opens, as by an earlier visit. No agreement is asked of such a
    // customer: the controls are tapped straight away.
    Object.entries({ userId: 'retail', name: 'Meera', custid: '1' }).forEach(([key, value]) =>
      localStorage.setItem(key, value),
    )
    const page = await openPage(RetailUserLoginPage)
    expect(page.find('h1')?.textContent).toContain('Meera')
    expect(page.find(`[id="${USER_ID}"]`)).toBeNull()
    await page.tap('Forgot password')
    expect(page.root.fields.corvaneUserCorporateId).toBe('retail')
    // Stands for anything that clears the fields between two taps. The ID has no input on this
    // page, so the customer could not type it again; the next tap has to put it back.
    page.root.fields.corvaneUserCorporateId = ''
    await page.tap('Log in')
    expect(page.root.fields.corvaneUserCorporateId).toBe('retail')
  })

  it('signs in with a password by one event, and lets the workflow report what is missing', async () => {
    const page = await openForm()
    await page.tap('Log in')
    // An empty form raises both events, a filled one only the first. `splice(0)` returns the
    // events and empties the array, so the second check sees the second tap alone.
    expect(page.events.splice(0)).toEqual(['onLoginClick', 'onMPINLoginClick'])
    await page.type(USER_ID, 'retail')
    await page.type(SECRET, 'Retail@123')
    await page.tap('Log in')
    expect(page.events).toEqual(['onLoginClick'])
    expect(vAzor).not.toHaveBeenCalled()
  })

  // Each row gives the text to tap, the one event expected and what must then stand in `root`. The
  // empty state of "More" matches any root, so that row checks its event only.
  it.each([
    ['Forgot password', 'onForgotMPINClick', { isDeviceBindFlow: false }],
    ['Device Bind', 'onAuthDeviceClick', { isDeviceBindFlow: true }],
    ['New user', 'onNewUserClick', { newUser: true }],
    ['More', 'onFooterMoreClick', {}],
  ])('"%s" raises %s', async (text, event, state) => {
    const page = await openForm()
    await page.type(SECRET, 'secret')
    await page.tap(text)
    expect(page.events).toEqual([event])
    expect(page.root).toMatchObject(state)
  })

  it('suggests the user IDs that the phone remembers', async () => {
    const page = await openForm()
    page.root.myProfile.rememberUserID.rememberUser = [{ name: 'Retail' }, { name: 'company' }]
    // Matches inside the word and whatever the case: "TAI" is found in "Retail" but not in
    // "company", so the list's whole text is one name.
    await page.type(USER_ID, 'TAI')
    expect(page.find('.list')?.textContent).toBe('Retail')
    await page.tap('Retail')
    expect(page.root.fields.corvaneUserCorporateId).toBe('Retail')
    expect(page.find('.list')).toBeNull()
  })

  it('goes on remembering whoever takes a suggestion, where the older page asks for that', async () => {
    // `openForm` opens the newer page, so the agreement is tapped here by hand.
    const page = await openPage(RetailUserLoginPageOld)
    await page.tap('I agree')
    const { rememberUserID } = page.root.myProfile
    rememberUserID.rememberUser = [{ name: 'retail' }]
    await page.type(USER_ID, 'ret')
    expect(page.find<HTMLInputElement>('[type=checkbox]')?.checked).toBe(false)
    await page.tap('retail')
    expect(page.find<HTMLInputElement>('[type=checkbox]')?.checked).toBe(true)
  })
})

describe('signing in with an MPIN', () => {
  // Leaves the page waiting for the phone: the request is out, and no event may be raised before
  // the answer.
  async function signIn() {
    const page = await openForm(withMPIN)
    await page.type(USER_ID, 'retail')
    await page.type(SECRET, '1234')
    await page.tap('Log in')
    expect(page.events).toEqual([])
    return page
  }

  it.each([
    ['a record', (answer: object) => answer],
    ['the text of a record, as on iPhones', (answer: object) => JSON.stringify(answer)],
  ])('waits for the phone, which answers with %s', async (_form, write) => {
    const page = await signIn()
    // An impatient second tap. Both the first request's callback and the latest one are answered
    // below, and still only one event may follow.
    await page.tap('Log in')
    const [first] = vi.mocked(vAzor).mock.calls[0]!
    const { success, request } = authenticator()
    expect(request).toEqual(['login', [{ userMPIN: '1234', userID: 'retail' }]])
    for (const answer of [first, success]) answer(write({ clientID: 'C1', otp: 99 }))
    expect(page.events).toEqual(['onMPINLoginClick'])
    // The phone's numeric `otp` of 99 must arrive as the text "99", and `clientID` under the name
    // `clientId`.
    expect(page.root.appActivation).toMatchObject({ clientId: 'C1', userOTP: '99', userMPIN: '1234' })
  })

  it('empties the form of a phone that is not activated', async () => {
    const page = await signIn()
    // The phone did answer, so this comes through `success`; the empty `clientID` is what says
    // that it is not activated.
    authenticator().success({ clientID: '', otp: '' })
    expect(page.message.mock.lastCall?.[1]).toContain('not activated')
    expect(page.root.fields).toMatchObject({ corvaneUserCorporateId: '', corvaneUserPassword: '' })
    expect(page.events).toEqual([])
  })

  it('asks whom the phone remembers for the user ID, once it is not activated for them', async () => {
    const page = await openPage(RetailUserLoginPage, root => {
      withMPIN(root)
      root.saveUserId('retail', 'Meera', '1')
    })
    await page.type(SECRET, '1234')
    await page.tap('Log in')
    expect(page.find(`[id="${USER_ID}"]`)).toBeNull()
    authenticator().success({ clientID: '', otp: '' })
    // `tap` and `type` wait for Vue themselves, but this callback was called directly, so the new
    // input is not rendered until the next tick.
    await nextTick()
    expect(page.find<HTMLInputElement>(`[id="${USER_ID}"]`)?.value).toBe('retail')
  })

  // The answers are functions because `authenticator()` can read a request only after `signIn` has
  // made one. A lone "{" is text that cannot be parsed as JSON, and must end like a failure.
  it.each([
    ['fails', () => authenticator().failure('broken')],
    ['answers nonsense', () => authenticator().success('{')],
  ])('says so when the phone %s, and keeps what was typed', async (_case, answer) => {
    const page = await signIn()
    answer()
    expect(page.message).toHaveBeenCalledOnce()
    expect(page.root.fields.corvaneUserPassword).toBe('1234')
    expect(page.events).toEqual([])
  })
})
