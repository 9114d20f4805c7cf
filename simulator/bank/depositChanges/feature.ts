/*
 * Connects the services for breaking, renewing and closing a deposit to the functions that answer
 * them. An offer fills the form, a preview checks the entries and prepares a request, and a
 * service built by `authorises` takes it from there. For breaking and renewing, the kind named
 * here must be spelt exactly like the kind the preview puts in its request, which differs when an
 * officer has to act.
 */
import { dayParts } from '../../../src/utils/format/dates'
import { authorises } from '../authorisation'
import type { Feature } from '../Feature'
import { RUPEES } from '../money'
import { askToClose, offerToClose, showHolder, showPenalty } from './closure'
import { askToRenew, offerToRenew } from './renewal'
import { askToBreak, offerToBreak } from './withdrawal'

export const depositChanges = {
  adapters: {
    BreakDepositInitService: offerToBreak,
    BreakDepositPreviewService: askToBreak,
    BreakDepositSubmitService: authorises('breakDeposit'),
    BreakDepositToOfficerService: authorises('breakDepositByOfficer'),

    RenewDepositInitService: offerToRenew,
    RenewDepositPreviewService: askToRenew,
    RenewDepositSubmitService: authorises('renewDeposit'),
    RenewDepositToOfficerService: authorises('renewDepositByOfficer'),

    CloseDepositInitService: offerToClose,
    CloseDepositHolderService: showHolder,
    CloseDepositPenaltyService: showPenalty,
    CloseDepositAuthService: askToClose,
    CloseDepositSubmitService: authorises('closeDeposit'),
  },

  optionalMembers: [
    'accountNickName',
    // What a preview and a result repeat of the form.
    ...['depositAccount', 'amount', 'date', 'transferType', 'INITOR_ID', 'FDAccount'],
    ...['renewalDisplay', 'durationMonths', 'durationDays', 'instructionType', 'inOutFlow', 'redeemAccount'],
  ],

  stubs({ customer, ask }) {
    // Picked by position: the first account takes the money, the fourth and fifth are the deposits
    // to change, so reordering the customer's accounts changes what is asked here.
    const [account, , , small, large] = customer.accounts.map(({ number }) => number)
    const { date: day, month, year } = dayParts(new Date())
    const withdrawal = { currency: RUPEES, transferType: 'account', account, day, month, year }
    ask('BreakDepositPreviewService', { ...withdrawal, depositAccount: small, amount: '50000' })
    ask('BreakDepositPreviewService', { ...withdrawal, depositAccount: large, amount: '600000' })
    const renewal = { renewal: 'P', months: 12, instruction: 'CalculateOutflow', outflow: 1, account }
    ask('RenewDepositPreviewService', { ...renewal, depositAccount: small })
    ask('RenewDepositPreviewService', { ...renewal, depositAccount: large })
    const closure = { depositAccount: small, account }
    ask('CloseDepositHolderService', closure)
    // The penalty has to be asked for first, because its `MaturityAmt` is the amount payable that
    // the next call sends back.
    const [penalty] = ask('CloseDepositPenaltyService', closure)
    ask('CloseDepositAuthService', { ...closure, amountPayable: penalty!.MaturityAmt })
  },
} satisfies Feature
