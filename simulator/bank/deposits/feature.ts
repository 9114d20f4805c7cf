/*
 * Ties the names of the deposit services to the functions that answer them. A preview reads the
 * form and sets up what is to be authorised, and the submit service passes on the same kind,
 * "fixedDeposit" or "recurringDeposit", that the preview gave to askToOpen. keepDeposits runs both
 * for the samples and for catching up: each step it takes moves a deposit's course on or closes
 * it, so a second run on the same day finds nothing due.
 */
import { authorises } from '../authorisation'
import type { Feature } from '../Feature'
import { RUPEES } from '../money'
import { keepDeposits } from './deposits'
import { askForFixedDeposit } from './fixed'
import { listDebitAccounts } from './openings'
import { askForRecurringDeposit, tellBalance } from './recurring'

export const deposits = {
  adapters: {
    FixedDepositInitService: listDebitAccounts,
    FixedDepositPreviewService: askForFixedDeposit,
    FixedDepositSubmitService: authorises('fixedDeposit'),
    RecurringDepositInitService: listDebitAccounts,
    DebitAccountBalanceService: tellBalance,
    RecurringDepositPreviewService: askForRecurringDeposit,
    RecurringDepositSubmitService: authorises('recurringDeposit'),
  },
  optionalMembers: [
    ...['accountNickName', 'maturityAmt', 'frequency', 'online', 'depositScheme', 'customerName'],
    // What a result repeats of the form.
    ...['userChosenId', 'fdType', 'amount', 'years', 'months', 'days', 'installmentSchedule', 'dayOfMonth'],
  ],
  // The sample deposits have earned their interest by the time that the bank opens.
  samples: keepDeposits,
  catchUp: keepDeposits,

  stubs({ customer, ask }) {
    const common = {
      amount: '5000',
      currency: RUPEES,
      years: '1',
      months: '0',
      debitAccount: customer.accounts[0]!.number,
      retainNominee: 'Yes',
    }
    ask('FixedDepositPreviewService', {
      ...common,
      days: '0',
      depositType: 'Normal',
      customerType: 'General',
      maturityInstruction: 'Renew',
      interestOption: 'Income',
      interestFrequency: 'Monthly',
    })
    ask('DebitAccountBalanceService', common)
    // No days are given here: readTenure takes a missing part as zero, and a recurring deposit
    // counts in months only.
    ask('RecurringDepositPreviewService', {
      ...common,
      depositScheme: 'RDMBK',
      scheduleInstalments: 'Yes',
      paymentDay: '5',
    })
  },
} satisfies Feature
