/*
 * Tests the details shown after a card was cancelled and a new one applied for. The confirmation
 * data is loaded before the page opens, as the result is read together with it.
 */
import { expect, it } from 'vitest'
import { openPage } from '@tests/fixtures/context'
import CancelAndApplyDebitCardSuccess from './CancelAndApplyDebitCardSuccess.vue'

const HOME = { address1: '14 Temple Road', city: 'Palakkad', country: 'India' }

// The address appears when both the confirmation and the result hold one; if either lacks it,
// `undefined` stands for an entry that is not drawn.
it.each([
  [HOME, HOME, '14 Temple Road,\nPalakkad, India'],
  [{}, HOME, undefined],
  [HOME, { address1: '' }, undefined],
])(
  'after a confirmation with %o tells of a new card that goes to %o: %s',
  async (confirmed, result, lines) => {
    const { find } = await openPage(
      CancelAndApplyDebitCardSuccess,
      ({ services }) => services.cancelApplyDebitCard.initCancelApplyDCConfirmData([confirmed]),
      { responsesList: [{ reasonDescription: 'It is lost', ...result }] },
      ['newDebitCards'],
    )
    expect(find('dl > :nth-child(3) dd')?.textContent).toBe('It is lost')
    expect(find('dl > :nth-child(5) dd')?.textContent).toBe(lines)
  },
)
