import type { ResponseRecord } from '../../../src/utils/connection/messages'
import { Refusal, type Call } from '../adapter'
import { askToAuthorise } from '../authorisation'
import { dateText } from '../dates'
import { accountName } from '../ledger'
import { amountText } from '../money'
import { matterOf, nextDay, transfersOf } from '../transfers/transfers'
import { scheduledOrderOf } from './schedules'

/** Asks to have a whole schedule stopped, or its next payment only. */
export function askToStop(call: Call): ResponseRecord[] {
  const order = scheduledOrderOf(call)
  const onlyNext = call.fields.onlyNext === 'true'
  const { payer, from, to, amount, reference, schedule } = order
  const day = dateText(payer, nextDay(schedule))
  const isOpen = () =>
    !order.isStopped &&
    transfersOf(call.bank).scheduled.includes(order) &&
    (!onlyNext || dateText(payer, nextDay(schedule)) === day)
  if (!isOpen()) throw new Refusal('This scheduled transfer is over already.')

  return askToAuthorise(
    call,
    {
      kind: 'stopSchedule',
      auth: 'Transaction Password',
      rules: ['DIRECTOR', 'IN_TURN'],
      matter: { ...matterOf(order), title: `Stop of a payment to ${to.name}` },
      carryOut() {
        if (!isOpen()) throw new Refusal('This scheduled transfer is over already.')
        transfersOf(call.bank).stop(order, onlyNext)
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
          txnCurrency: 'INR',
          txnDate: day,
          txnStatus: isDone ? 'Cancelled' : 'Waiting for approval',
        },
      ],
    },
    {},
  )
}
