/** How long somebody who is asked for money may take. */
const LATEST_ANSWER = 45 * 24 * 60 * 60 * 1000

/** What a payment has until the customer chooses something else, and the days that bound it. */
export function paymentDefaults() {
  const now = new Date()
  return {
    holidayCriteria: 'NEXT',
    networkID: 'WIB',
    /** The earliest day of a payment, and the latest that can be searched for. */
    minDate: now,
    collectMoneyMaxExpDate: now.getTime() + LATEST_ANSWER,
  }
}
