/*
 * Plays one long journey through the list of a customer's activities: something is done that gets
 * recorded, it is found in the list, and then searches are refused, cut off by a lost connection
 * and finally answered. The steps build on one another, since a later search starts from the list
 * and form that the earlier ones left. The last part signs in as a company on a second phone.
 */
import { expect, it } from 'vitest'
import workflow from '../public/navigation/activities/templates/ActivitiesWorkflow.json'
import { ifTold, useApp } from './app'
import { loseConnection, page, pressBackKey, regainConnection } from './phone'
import {
  authorise,
  chooseInMenu,
  fillIn,
  openInProfile,
  PASSWORD,
  readList,
  readRows,
  seesHeading,
  submit,
  takeMessage,
  tap,
  tapRow,
} from './words'

const app = useApp()

it('a customer finds what they have done, and searches it', async () => {
  await app.signIn()
  await chooseInMenu('My details and settings')
  await tapRow('Set the SMS password')
  await fillIn({ 'New SMS password': '2580', 'New SMS password again': '2580' })
  await submit()
  await authorise(PASSWORD)
  await openInProfile('My activities')
  // Split by where they were done, so that a search for "This app" must give the first three and
  // one for "All" the five together.
  const ofApp = ['New SMS password', 'Login', 'Login']
  const ofInternet = ['Download of a statement', 'Login']
  expect(await readList()).toEqual([...ofApp, ...ofInternet])
  await tapRow('New SMS password')
  expect(await readRows()).toMatchObject({
    ...ifTold({ Details: 'Your SMS password is changed.' }),
    'Done in': 'This app',
  })
  await pressBackKey()

  await tap('Search')
  await submit()
  expect(await takeMessage()).toContain('fill in the marked fields')
  await fillIn({ From: '10-03-2025', To: '09-03-2025' })
  await submit()
  expect(await takeMessage()).toContain('must not be after')
  // From is not filled in again: it still holds 10-03-2025 from the refused attempt, and To is now
  // a day later.
  await fillIn({ To: '11-03-2025', 'Done in (optional)': 'This app' })
  await loseConnection()
  await submit()
  await takeMessage()
  await regainConnection()
  // Sent again without filling in anything, so the form must have kept its values while the
  // connection was lost.
  await submit()
  await seesHeading('Search results 10-03-2025 – 11-03-2025')
  expect(await readList()).toEqual(ofApp)

  // Whoever searches for nothing more finds the same list again.
  await tap('Search')
  await tap('Back')
  await tapRow('Login')
  await tap('Back')
  await seesHeading('Search results 10-03-2025 – 11-03-2025')
  await tap('Search')
  await fillIn({ From: '08-03-2024', To: '11-03-2025', 'Done in (optional)': 'All' })
  await submit()
  await seesHeading('Mobile banking')
  expect(await readList()).toEqual([...ofApp, ...ofInternet])

  // A search that never left changes nothing.
  const searchWithoutDates = async () => {
    await tap('Search')
    await submit()
    await takeMessage()
  }
  await searchWithoutDates()
  await tap('Back')
  await tap('Close')
  await seesHeading('The last 5 days')
  await searchWithoutDates()
  await openInProfile('My activities')
  await seesHeading('The last 5 days')

  // At another bank the way back is a request.
  const body = JSON.stringify(workflow, (_, value) =>
    value?.eventName === 'onPrevServiceClick'
      ? { ...value, actionType: 'service', action: 'ActivityListService' }
      : value,
  )
  // The phone comes first because the route belongs to its page, and sign-in last, so that the app
  // already gets the edited workflow when it asks for it.
  await app.takePhone()
  await page.route('**/ActivitiesWorkflow.json', route => route.fulfill({ body }))
  await app.signIn('company')
  await openInProfile('My activities')
  await tap('Search')
  await fillIn({ From: '10-03-2025', To: '11-03-2025', 'Done in (optional)': 'This app' })
  await submit()
  await tapRow('Login')
  // Must be set before Back is tapped, which now asks the bank for the list. After the failure,
  // opening the activities anew must show the usual days and not the search for "This app".
  app.bank.failNext('ActivityListService', 'httpError')
  await tap('Back')
  await takeMessage()
  await openInProfile('My activities')
  await seesHeading('The last 5 days')
  expect(await readList()).toEqual(['Login', 'Login', ...ofInternet])
})
