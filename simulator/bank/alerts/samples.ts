/*
 * Turns on a few alerts for some of the bank's customers, through the same `setAlert` that their
 * own changes take, so entries already in the books count as seen.
 */
import type { Bank } from '../Bank'
import { alertsOf, setAlert, type KindId, type Settings } from './alerts'

type Sample = [id: KindId, settings: Partial<Settings>]

/** The alerts of each customer's first account. Who isn't named here has none yet. */
const ALERTS: Record<string, Sample[]> = {
  retail: [
    ['LOWBAL', {}],
    [
      'BALANCE',
      {
        frequency: {
          name: 'Weekly',
          days: [
            { weekDay: 2, freqSeqNumber: 1 },
            { weekDay: 5, freqSeqNumber: 2 },
          ],
        },
      },
    ],
  ],
  company: [['LOWBAL', {}]],
  sparse: [['LOWBAL', {}]],
}

export function sampleAlerts(bank: Bank): void {
  for (const [userId, samples] of Object.entries(ALERTS)) {
    const customer = bank.customer(userId)
    const alerts = alertsOf(customer)
    for (const [id, settings] of samples) {
      // `alertsOf` goes through the accounts in order, so the first match belongs to the first
      // account.
      setAlert(
        customer,
        alerts.find(alert => alert.id === id)!,
        { ...settings, isOn: true },
      )
    }
  }
}
