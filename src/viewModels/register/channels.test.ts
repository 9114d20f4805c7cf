/*
 * Plays a customer's choice of channels against the shared `register` and checks which channels it
 * would send, which passwords it wants and which events lead through the steps. `offer` brings the
 * bank's list and comes before `tapOn`, whose ticks change that list. The event methods are then
 * called in turn, since the answer to one depends on the steps before it. The build kind and the
 * recorded events are put back before each test, while the tests set the other flags themselves.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import type { ResponseRecord } from '@/utils/connection/messages'
import { startedContext } from '@tests/fixtures/context'

const { root, page, services } = await startedContext(['register'])
const { register } = root
/**
 * The stub keeps events from the engine but still records them, so the tests for signed-in
 * customers can compare what was raised.
 */
const setEvent = vi.spyOn(page, 'setEvent').mockReturnValue()
vi.spyOn(services.ActionProcessor, 'isOnPage').mockReturnValue(true)
/**
 * Read before any test changes it, so that `beforeEach` can put it back.
 */
const { BUILDTYPE } = root.appVersionDetails.appConfigParams[1]

/** The bank has four channels, and the customer those that are named. */
function offer(registered: string, isSignedIn: boolean): void {
  root.isUserLoggedIn = isSignedIn
  const channels = [...'GISU'].map((code, at) => ({
    [at % 2 ? 'channelCode' : 'channalCode']: code,
    selectionStatus: registered.includes(code) ? '1' : '0',
  }))
  // Fax has no code under either spelling, and no selection expected below contains it.
  register.responseRegisterOnlineChannelSelection([{ channelList: [{ channelName: 'Fax' }, ...channels] }])
}

/** "S+ S-" ticks SMS banking and takes the tick away again. */
function tapOn(taps: string): void {
  // A tap is taken apart by character, so "S+" gives "S" and "+". No taps split into one empty
  // text, which is skipped.
  for (const [code = '', sign] of taps.split(' ')) if (code) register.updateChannel(code, sign === '+')
}

beforeEach(() => {
  register.beginChannelSteps()
  setEvent.mockClear()
  root.appVersionDetails.appConfigParams[1].BUILDTYPE = BUILDTYPE
})

it.each<[who: string, taps: string, selected: string, deselected: string, asksFor: string]>([
  ['registering', '', 'G,I', '', ''],
  ['registering', 'S+ U+ S-', 'G,I,U', 'S', 'U'],
  ['registering', 'I-', 'G', 'I', ''],
  ['signed in', '', '', '', ''],
  ['signed in', 'S+ U+ S-', 'U', '', 'U'],
  ['signed in', 'I-', '', 'I', ''],
  ['signed in', 'I- I+', 'I', '', ''],
  ['signed in', 'G-', '', '', ''],
])('%s, "%s" selects "%s", deselects "%s" and wants passwords for "%s"', (who, taps, ...expected) => {
  offer('GI', who === 'signed in')
  tapOn(taps)
  const { selectedChannelStr, deselectedChannelStr } = register
  const wanted = {
    S: register.isSMSAuthRequired,
    U: register.isUSSDAuthRequired,
    I: register.isEBankAuthRequired,
  }
  const asksFor = Object.entries(wanted).flatMap(([code, isWanted]) => (isWanted ? code : []))
  expect([selectedChannelStr, deselectedChannelStr, asksFor.join()]).toEqual(expected)
})

it.each<[user: 'new' | 'known', taps: string, pinRequired: string, events: string[]]>([
  ['new', '', 'Y', ['gotoAccountsPage']],
  ['known', '', 'Y', ['onOtherChannelSelectionPreLoginClick']],
  ['new', 'U+', 'N', ['gotoAccountsPage']],
  ['new', 'S+', 'Y', ['gotoSMSAuthPage', 'gotoSMSAuthPreLoginPage', 'onSMSChannelPasswordSubmitClick true']],
  [
    'new',
    'S+ U+',
    'N',
    ['gotoSMSAuthPage', 'gotoSMSAuthPreLoginPage', 'onSMSChannelPasswordSubmitClick true'],
  ],
  [
    'new',
    'S+ U+',
    'Y',
    [
      'gotoSMSAuthPage',
      'gotoSMSAuthPreLoginPage',
      'continuePasswordSetting false',
      'onSuccessGotoUSSDChannelPasswordPage true',
    ],
  ],
  ['known', 'S+', 'Y', ['gotoSMSAuthPage', 'gotoSMSAuthPreLoginPage', 'isEbUserGoToSMSPasswordPage true']],
  ['known', 'U+', 'Y', ['gotoUSSDAuthPage', 'gotoUSSDAuthPreLoginPage', 'isEbUserGoToUSSDPinPage true']],
])(
  'a %s user of internet banking with "%s" and a PIN (%s) is led through %j',
  (user, taps, pinRequired, events) => {
    offer('', false)
    register.isEbUser = user === 'known'
    register.setPasswordRules([{ ussdRules: [{ pinRequired, pinLength: 4 }] }])
    tapOn(taps)
    const way = [register.setRegisterChannelEvent()]
    if (events.length > 1) way.push(register.setChannelPwdPreLoginEvent())
    // A row's length decides how many steps are asked for. `isFinalChannel` is read after the step
    // has been taken, so "true" in the last entry shows that the chain ends there.
    while (way.length < events.length) {
      way.push(`${register.setEventToSetSMSUSSDPassword()} ${register.isFinalChannel}`)
    }
    expect(way).toEqual(events)
    // The view model is shared, so the flag is put back for tests that don't set it.
    register.isEbUser = false
  },
)

it('leads on who takes only the app in addition, also where the workflow doesn’t end it there', () => {
  // Only the next question is answered with false; after that the stub says true again.
  vi.mocked(services.ActionProcessor.isOnPage).mockReturnValueOnce(false)
  offer('I', false)
  register.isEbUser = true
  expect(register.setRegisterChannelEvent()).toBe('gotoAccountsPage')
  register.isEbUser = false
})

it.each<[buildKind: string, events: string[]]>([
  ['PWD', ['smsPwdPage', 'setSMSPassword', 'ussdPinPage', 'setUSSDPin', 'onOtherChannelSkipClick']],
  [
    'MPIN',
    [
      'smsPwdPage',
      'setSMSPassword',
      'ussdPinPage',
      'setUSSDPin',
      'ebPwdPage',
      'setEBPassword',
      'onOtherChannelSkipClick',
    ],
  ],
])('who is signed in is led through all passwords once (%s)', (buildKind, events) => {
  offer('G', true)
  root.appVersionDetails.appConfigParams[1].BUILDTYPE = buildKind
  register.setPasswordRules([{ ussdRules: [{ pinRequired: 'Y', pinLength: 4 }] }])
  tapOn('S+ U+ I+')
  // Ten calls are more than the seven events of the longest row, so a password asked for twice
  // would show up.
  for (let call = 0; call < 10; call += 1) register.setRegisterChannelEventPostLogin()
  // Calls without an event name are dropped.
  expect(setEvent.mock.calls.flatMap(([event]) => event || [])).toEqual(events)
})

it.each<[reply: ResponseRecord | undefined, isReady: boolean]>([
  [{ auth: 'Transaction Password' }, true],
  [{ errorMessage: '' }, true],
  [{ errorMessage: 'Closed' }, false],
  [undefined, false],
])('can be confirmed once the bank has answered what it wants, be it nothing: %j', (reply, isReady) => {
  offer('G', true)
  const records = reply && [reply]
  // The same answer is given twice: the first call only raises the event, and the second decides
  // `authMode`.
  register.openChannelChange(records)
  expect([register.authMode, setEvent.mock.lastCall]).toEqual([false, ['onOtherChannelSkipClick']])
  register.openChannelChange(records)
  expect(register.authMode).toBe(isReady)
})
