/*
 * Asks the transfer services one example request each, as a customer going through the pages
 * would. The forms come first, then the previews of every kind, and the landing page last. No
 * submit service is asked, so the previews stay unauthorised.
 */
import dayjs from 'dayjs'
import { OTHER_BANKS } from '../branches'
import type { Visit } from '../Feature'
import { RUPEES } from '../money'
import { payeesOf } from '../payees/payees'

export function stubs({ bank, customer, ask }: Visit): void {
  const payee = payeesOf(customer)[1]!
  const neighbour = bank.customer('stepup')
  const toOwn = { toIndex: 1 }
  const toPayee = { beneficiaryId: payee.id, networkId: payee.network }
  // Without a routingNum and a networkId, the request falls back to this bank and to WIB.
  const toNeighbour = { beneficiaryName: neighbour.name, accountNo: neighbour.accounts[0]!.number }
  const toOtherBank = { ...toNeighbour, routingNum: OTHER_BANKS[0]!.bankValue, networkId: 'NFT' }

  // Before money moves, so that the balances are those of the dashboard.
  ask('BeneficiaryTransferInitService', toPayee)
  ask('AdhocTransferInitService', { otherBank: true })
  ask('AdhocHomeBankContinueService', toNeighbour)
  ask('AdhocOtherBankContinueService', toOtherBank)
  ask('AccountNameEnquiryService', { to_acc: payee.accountNumber, to_acc_ifscCode: payee.ifsc })

  // Wednesday of next week, 4 to 10 days ahead, so the date is neither past nor a Sunday that the
  // holiday rule would move.
  const day = dayjs().add(1, 'week').day(3)
  const now = { fromIndex: 0, amount: '500', currency: RUPEES }
  // Months count from 0 in dayjs but from 1 in the request.
  const once = { ...now, date: day.date(), month: day.month() + 1, year: day.year() }
  const repeating = { ...once, frequencyType: 'M', installments: 6 }
  ask('SelfFundsTransferPreviewService', { ...now, ...toOwn })
  ask('SelfFundsScheduledTransferPreviewService', { ...once, ...toOwn })
  ask('SelfFundsRecurringTransferPreviewService', { ...repeating, ...toOwn })
  ask('BeneficiaryTransferPreviewService', { ...now, ...toPayee })
  ask('BeneficiaryRecurringTransferPreviewService', { ...repeating, ...toPayee })
  ask('BeneficiaryScheduledTransferPreviewService', { ...once, ...toPayee })
  ask('AdhocTransferPreviewService', { ...now, ...toNeighbour })
  ask('AdhocScheduledTransferPreviewService', { ...once, ...toNeighbour })
  ask('FundsTransferDoneService')
  ask('MoveMoneyLandingService')
}
