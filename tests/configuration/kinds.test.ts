/*
 * Holds three small documents, a workflow, the settings and a menu, against the app's types and
 * expects one message for each value of the wrong kind. Right and tolerated values stand among the
 * faults, so the exact list also proves what stays unreported.
 */
import { expect, it } from 'vitest'
import { wrongKinds } from './kinds'

/**
 * The text begins right behind the backtick, since the messages count lines from there.
 * `ownMember` goes unreported because the app's type has no such member.
 */
const workflow = `{ "subFeatureName": "Lockers", "startPage": "LockerPage", "pageNavigation": [{ "LockerPage": [{
  "eventName": "onRentClick",
  "actionType": "ofTheBank",
  "ownMember": 1,
  "encryptionEnabled": "true",
  "validationParams": "lockers.size",
  "parameters": { "size": "lockers.size", "count": 2 },
  "successPage": { "pageName": "LockerPage" },
  "errorPage": "LockerPage"
}] }] }`

/**
 * "5" passes where a number is wanted, as it parses to one. For true or false only the text "true"
 * is as good, so "false" is reported.
 */
const settings = `{
  "enableURLEncrypt": true,
  "mpinHistoryCap": "5",
  "defaultLocale": { "locale": "en", "isRTL": "false" },
  "addresses": { "customerCare": 18005550100, "headOffice": "1 Fort Road" }
}`

/**
 * The second `menuSeqNumber` is at fault twice: "first" parses to no number, and the name is a
 * repetition.
 */
const menu = `{ "menuItems": [
  { "menuId": "LOCKERS", "event": { "eventname": "onLockersClick" } },
  { "menuId": "HOME", "menuSeqNumber": 1, "Properties": {}, "event": {},
    "menuSeqNumber": "first" }
] }`

it('tells what has another form than the app reads, and nothing of what is as good', () => {
  // The keys choose the types: `lockers.json` is not among the typed paths, so it is read as a
  // workflow.
  const documents = {
    'lockers.json': workflow,
    'mobileAppConfig.json': settings,
    'navigation/menuUIAccessConfig.json': menu,
  }
  expect(wrongKinds(new Map(Object.entries(documents)))).toEqual([
    'public/lockers.json, line 6: "validationParams" is a text and must be a list.',
    'public/lockers.json, line 7: "count" is a number and must be a text or a list.',
    'public/lockers.json, line 9: "errorPage" is a text and must be a record.',
    'public/mobileAppConfig.json, line 4: "isRTL" is a text and must be true or false.',
    'public/mobileAppConfig.json, line 5: "customerCare" is a number and must be a text.',
    'public/mobileAppConfig.json, line 5: "headOffice" is a text and must be a list.',
    'public/navigation/menuUIAccessConfig.json, line 4: "menuSeqNumber" is a text and must be a number.',
    'public/navigation/menuUIAccessConfig.json, line 2: "Properties" is missing.',
    'public/navigation/menuUIAccessConfig.json, line 4: this name is there already, and only the last one counts.',
  ])
})
