/*
 * Tests that the result page shows the reply's success or error message in the same element, adds
 * the error container for a failure alone, and stores the reply's status in `myProfile.password`.
 */
import { expect, it } from 'vitest'
import { openPage } from '@tests/fixtures/context'
import SMSChangePwdSuccessPage from './SMSChangePwdSuccessPage.vue'

it.each([
  [{ successMessage: 'Changed', status: 'SUCCESS' }, 'Changed', false],
  [{ errorMessage: 'Not changed', status: 'FAILED' }, 'Not changed', true],
])('shows %o as what it is', async (record, message, isFailure) => {
  const { find, root } = await openPage(SMSChangePwdSuccessPage, undefined, { responsesList: [record] })
  expect(find('#successMessage')?.textContent.trim()).toBe(message)
  expect(find('.error-container') !== null).toBe(isFailure)
  expect(root.myProfile.password.statusCode).toBe(record.status)
})
