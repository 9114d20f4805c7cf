/*
 * Adds member shares to the simulated bank. The preview hands the purchase to the authorisation
 * helper, and the order service goes by the same kind, `buyShare`.
 */
import { askToAuthorise, authorises } from '@/../simulator/bank/authorisation'
import type { Feature } from '@/../simulator/bank/Feature'

let held = 5
const price = '100.00 INR'

/** What the bank answers to its own page. */
export const shares = {
  adapters: {
    MemberSharesService: () => [{ shares: held, price, dividend: '42.50 INR' }],
    MemberSharePreviewService: call =>
      askToAuthorise(
        call,
        {
          kind: 'buyShare',
          auth: 'Transaction Password',
          matter: { type: 'SR', title: 'Member share' },
          // Counts up before the message is built: from 5 held, the first order answers 6, and the
          // listing then shows 6 too.
          carryOut: () => `You now hold ${++held} shares.`,
          answer: message => [{ message }],
        },
        { price },
      ),
    MemberShareOrderService: authorises('buyShare'),
  },
} satisfies Feature
