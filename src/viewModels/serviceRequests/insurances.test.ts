/*
 * Checks the insurance forms through one `services` object, on which the PMSBY and PMJJBY forms
 * share fields for the nominee and the guardian. Before each test a new context is started, and
 * its events and dialogs are caught so that they can be read or kept quiet. The tests set fields,
 * call the methods in a fixed order and compare the fields or events that come out. For the
 * printed documents the HTML is caught and its table read back as labels and values.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import type { RootScope } from '@/controllers/RootScope'
import * as native from '@/plugins/native'
import { startedContext } from '@tests/fixtures/context'

let services: RootScope['services']
const raised = vi.fn()
const ledAway = vi.fn()

// `mockClear` empties the calls of the test before and returns the mock itself, so each spy hands
// its calls to a mock that starts empty.
beforeEach(async () => {
  const context = await startedContext(['insurance'])
  vi.spyOn(context.page, 'setEvent').mockImplementation(raised.mockClear())
  vi.spyOn(context.page, 'setGlobalEvent').mockImplementation(ledAway.mockClear())
  vi.spyOn(context.services.UIControlsService, 'showDialogBox').mockReturnValue()
  services = context.root.services
})

// Minority ends on the eighteenth birthday itself: on 2025-03-11, birth on 2007-03-11 gives N and
// a day later gives Y. Whoever was born on 29 February comes of age on 1 March when the year lacks
// that day.
it.each([
  ['2025-03-11', '2007-03-11', 'N'],
  ['2025-03-11', '2007-03-12', 'Y'],
  ['2026-02-28', '2008-02-29', 'Y'],
  ['2026-03-01', '2008-02-29', 'N'],
])('on %s, a nominee born on %s is a minor: %s', (today, birthday, answer) => {
  // Without a zone both texts are read as local time, so the dates hold wherever the test runs.
  vi.setSystemTime(new Date(`${today}T12:00`))
  services.PMSBYNomineeDOB = new Date(`${birthday}T00:00`)
  services.checkDOB()
  expect(services.PMSBYNomineeMinorType).toBe(answer)
  services.openPMJJBYConfirmationDialogBoxFunc1()
  services.openButtons()
  const events =
    answer === 'Y' ? ['onConfirmClick1', 'onMinorConfirmClick'] : ['onConfirmClick', 'onConfirmClick']
  // `flat` strings the arguments of all calls together, so a further call or a further argument
  // fails as well.
  expect(raised.mock.calls.flat()).toEqual(events)
  vi.useRealTimers()
})

it('takes a birthday that has come as a text for a date, and nothing for none', () => {
  for (const [given, day] of [
    ['12-03-2015', '12-03-2015'],
    ['', ''],
    ['null', ''],
  ] as const) {
    // One `services` serves all three cases in turn, so a day left from the first would show in
    // the two that expect nothing.
    services.PMSBYNomineeDOB = given
    services.validateDate()
    services.setPPFDate()
    expect(services.PMSBYNomineeFormatedDOB).toBe(day)
  }
})

// The ending is completed as typed, before the capitals go: gmail.co and yahoo.co gain their "m",
// while GMAIL.CO is only put in small letters. An ending of .co.in, or another host, stays as it
// is.
it.each([
  ['Meera.P@gmail.co', 'meera.p@gmail.com'],
  ['meera@yahoo.co', 'meera@yahoo.com'],
  ['MEERA@GMAIL.CO', 'meera@gmail.co'],
  ['meera@yahoo.co.in', 'meera@yahoo.co.in'],
  ['meera@dairy.co', 'meera@dairy.co'],
])('takes %s for %s', (typed, meant) => {
  services.PMSBYEmailId = typed
  services.validateEmail()
  expect(services.PMSBYEmailId).toBe(meant)
})

it('forgets the nominee of the last form, and the number before a failure', () => {
  const left = { PMSBYNomineeMinorType: 'Y', guardName: 'Ravi', registrationNum: 'PMJJBY1' }
  Object.assign(services, left, { disabiltyType: 'Y', disabiltyDesc: 'Blind' })
  services.clearPMJJBYModel()
  expect(services).toMatchObject({ PMSBYNomineeMinorType: '', guardName: '', reqTypeForRelation: 'JRL' })
  services.clearPMSBYModel()
  expect(services).toMatchObject({ disabiltyType: 'N', disabiltyDesc: '', reqTypeForRelation: 'RLN' })

  // The answer true tells of a failure. Its words go to `message`, and no registration number may
  // stand beside them.
  expect(services.parsePMJJBYSuccessResp({ responsesList: [{ errorMessage: 'Closed.' }] })).toBe(true)
  expect(services).toMatchObject({ message: 'Closed.', registrationNum: '' })
})

it('leads away whoever has no account, and keeps the lists on the way back from the confirmation', () => {
  const account = { accountNumber: '501', accountNickName: '', accountBalance: '' }
  services.initPMSBYAuth({
    responsesList: [{ account: [account] }, { cocdList: [{ Content: 1, Value: 'Son' }] }],
  })
  // This reply names neither list, so both stay and nobody is led away. A list of accounts that is
  // there but empty does lead away, as the last call shows.
  services.initPMSBYAuth({ responsesList: [{ premium: '20.00 INR' }] })
  expect(services.PMSBYOperativeAcctList).toEqual([account])
  expect(services.PMSBYNomRelationList).toEqual([{ Content: 1, Value: 'Son' }])
  expect(ledAway).not.toHaveBeenCalled()
  services.initPMJJBYAuth({ responsesList: [{ account: [] }] })
  expect(ledAway).toHaveBeenCalledWith('onServicesClick')
})

/** The rows of the document that is written. */
function printed(write: () => void): Record<string, string> {
  // Spying a second time gives back the same spy with its earlier calls, hence `lastCall`: one
  // test prints twice.
  const print = vi.spyOn(native, 'Html2pdf').mockReturnValue()
  write()
  // Parsing turns entities back into characters, so a nominee's name made of markup characters
  // comes out whole only if it was escaped when written.
  const { rows } = new DOMParser()
    .parseFromString(print.mock.lastCall![0], 'text/html')
    .querySelector('table')!
  return Object.fromEntries(Array.from(rows, ({ cells }) => Array.from(cells, cell => cell.textContent)))
}

/**
 * The guardian and the disability are filled in for each case, so a row that is absent is left out
 * because of the Y or N, not for want of data.
 */
const enrolment = {
  registrationNum: 'PMSBY1',
  PMSBYSelectedAccount: '501',
  PMSBYNomineeName: '<b>&"',
  nomineeAddressLine1: '14 Temple Road',
  PMSBYNomineeCity: 'Palakkad',
  PMSBYNomineeState: 'Kerala',
  PMSBYNomineeAddressPin: '678001',
  PMSBYGuardName: 'Ravi',
  guardAddressLine1: '2 Lake Road',
  guardAddressPin: '678002',
  disabiltyDesc: 'Blind',
}
const START = ['Registration Number', 'Account Number', 'Email ID', 'Father/Spouse Name']
const NOMINEE = ['Nominee Name', 'Nominee DOB', 'Nominee Relation', 'Nominee Address', 'Is Nominee Minor']
const GUARDIAN = ['Guardian Name', 'Guardian Address']

it.each([
  [
    'Y',
    'Y',
    [
      ...START,
      'Nominee DOB',
      'Nominee Name',
      ...NOMINEE.slice(2),
      ...GUARDIAN,
      'Is Nominee Disable',
      'Disablty Details',
    ],
  ],
  ['Y', 'N', [...START, ...NOMINEE, ...GUARDIAN, 'Is Nominee Disable']],
  ['N', 'Y', [...START, ...NOMINEE, 'Is Nominee Disable', 'Disablty Details']],
  ['N', 'N', [...START, ...NOMINEE, 'Is Nominee Disable']],
])('prints for a minor (%s) with a disability (%s) what applies', (isMinor, isDisabled, labels) => {
  Object.assign(services, enrolment, { PMSBYNomineeMinorType: isMinor, disabiltyType: isDisabled })
  const rows = printed(() => services.convertPDFDownloadForPMSBY())
  expect(Object.keys(rows)).toEqual(labels)
  // Town and state are left out only when both answers are N: "14 Temple Road 678001" against "14
  // Temple Road Palakkad Kerala 678001".
  const town = isMinor + isDisabled === 'NN' ? '' : 'Palakkad Kerala '
  expect(rows).toMatchObject({
    'Nominee Name': '<b>&"',
    'Nominee Address': `14 Temple Road ${town}678001`,
    'Is Nominee Minor': isMinor === 'Y' ? 'Yes' : 'No',
    'Is Nominee Disable': isDisabled === 'Y' ? 'Yes' : 'No',
  })
  if (isMinor === 'Y') expect(rows['Guardian Address']).toBe('2 Lake Road 678002')
})

it('names the guardian of a PMJJBY nominee only while that is a minor', () => {
  Object.assign(services, { guardName: 'Ravi', guardAddr: '2 Lake Road', PMSBYNomineeMinorType: 'Y' })
  expect(printed(() => services.convertPDFDownloadForPMJJBY())).toMatchObject({ 'Guardian Name': 'Ravi' })
  // The guardian's fields stay filled from the first print; the answer alone changes.
  services.PMSBYNomineeMinorType = 'N'
  expect(printed(() => services.convertPDFDownloadForPMJJBY())).not.toHaveProperty('Guardian Name')
})
