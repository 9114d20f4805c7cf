import type { ResponseRecord } from '../../../src/utils/connection/messages'
import { Refusal, type Call } from '../adapter'
import { askToAuthorise } from '../authorisation'
import { dateText } from '../dates'
import { accountName } from '../ledger'
import { amountText, RUPEES } from '../money'
import { matterOf, nextDay, transfersOf, type ScheduledOrder } from '../transfers/transfers'
import { scheduledOf } from './schedules'

/** Asks to have a whole schedule stopped, or its next payment only. */
export function askToStop(call: Call): ResponseRecord[] {
  const onlyNext = call.fields.onlyNext === 'true'
  const order = scheduledOf(call)
  const { payer, from, to, amount, reference } = order
  const nextOf = ({ schedule }: ScheduledOrder) => dateText(payer, nextDay(schedule))
  const day = nextOf(order)
  const checkDay = (expected: string) => {
    if (onlyNext && expected !== day) {
      throw new Refusal(
        'The next payment has changed meanwhile. Please go back to “Send money” and open the transfer again.',
      )
    }
  }
  // Whoever never saw the result of a stop may ask for it again, from a page that shows the day before it.
  checkDay(call.fields.transDate || day)

  return askToAuthorise(call, {
    kind: 'stopSchedule',
    auth: 'Transaction Password',
    rules: ['DIRECTOR', 'IN_TURN'],
    matter: {
      ...matterOf(order, order.schedule),
      title: `Stop of the ${onlyNext ? 'next' : 'scheduled'} payment to ${to.name}`,
      ...(onlyNext && { payments: '1' }),
      isStop: true,
    },
    carryOut({ fields }) {
      // Meanwhile it may have been paid, stopped or changed.
      const open = scheduledOf(call)
      checkDay(nextOf(open))
      transfersOf(call.bank).stop(open, onlyNext)
      open.stopRemarks = fields.remarks
      return onlyNext
        ? `The payment of ${day} will not be made.`
        : 'This scheduled transfer is stopped. Nothing more will be paid.'
    },
    answer: (message, isDone) => [
      {
        message,
        txnReferenceId: reference,
        toAccount: to.accountNumber,
        nickName: to.name,
        fromAccount: accountName(from),
        txnAmount: amountText(amount),
        txnCurrency: RUPEES,
        txnDate: day,
        txnStatus: isDone ? 'Cancelled' : 'Waiting for approval',
      },
    ],
  })
}
