import type { LandingRecord, PastTransfer } from '../../../src/viewModels/moveMoney/replies'
import type { Call } from '../adapter'
import { dateText, patternOf } from '../dates'
import { amountText } from '../money'
import type { Sent } from '../sparse'
import { nextDay, transfersOf } from './transfers'

/** The five records of the transfer home page, in the order in which it reads them. */
export function landing({ bank, session: { customer } }: Call): Sent<LandingRecord>[] {
  const dated = { ServerDate: dateText(customer), userDateFormat: patternOf(customer) }

  function scheduled(repeats: boolean): Sent<LandingRecord> {
    const scheduleList = transfersOf(bank)
      .scheduled.filter(
        ({ payer, schedule }) => payer === customer && (schedule.frequency !== 'O') === repeats,
      )
      .sort((a, b) => nextDay(a.schedule).getTime() - nextDay(b.schedule).getTime())
      .map(({ to, amount, schedule }) => ({
        billBeneficiaryName: to.name,
        toAccount: to.accountNumber,
        transAmount: amountText(amount),
        txnCurrency: 'INR',
        transDate: dateText(customer, nextDay(schedule)),
      }))
    return {
      ...dated,
      scheduleList,
      fromDate: dateText(customer),
      toDate: scheduleList.at(-1)?.transDate ?? dateText(customer),
    }
  }

  const past = (completed: boolean): PastTransfer[] =>
    transfersOf(bank)
      .payments.filter(({ payer, isCompleted }) => payer === customer && isCompleted === completed)
      .reverse()
      .map(({ to, amount, at }) => ({
        nickName: to.name,
        toAccount: to.accountNumber,
        txnAmount: amountText(amount),
        txnCurrency: 'INR',
        txnDate: dateText(customer, at),
        txnStatus: completed ? 'Completed' : 'Not enough money',
      }))

  return [
    { ...dated, billerList: [], rejectedbillList: [] },
    scheduled(false),
    scheduled(true),
    { ...dated, completeTransferList: past(true) },
    { ...dated, inCompleteTransferList: past(false) },
  ]
}
