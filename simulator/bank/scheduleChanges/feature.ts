/*
 * Connects the services that change a scheduled transfer to their handlers and makes sample
 * requests to them. A change starts with the offer of what can be chosen, goes on with a preview
 * of the new values, and ends with a submit that has to be authorised. The stubs schedule two
 * orders of their own first, because the requests name an order by its reference.
 */
import dayjs from 'dayjs'
import { dayParts } from '../../../src/utils/format/dates'
import { authorises } from '../authorisation'
import { billersOf } from '../billers/billers'
import type { Feature } from '../Feature'
import { accountsOf } from '../ledger'
import { RUPEES } from '../money'
import { payeesOf } from '../payees/payees'
import { transfersOf, type Destination } from '../transfers/transfers'
import { changes } from './change'
import { offerChange } from './offer'

/** Changes to a scheduled transfer. */
export const scheduleChanges = {
  optionalMembers: ['networkID', 'selectedRemarks', 'frequency', 'holiday', 'message'],
  adapters: {
    ScheduledTransferEditInitService: offerChange,

    SelfFundsEditPreviewService: changes('SL', 'CC'),
    BeneficiaryEditPreviewService: changes('BN'),
    BillerEditPreviewService: changes('BL'),
    AdhocBeneficiaryEditPreviewService: changes('ABN'),
    AdhocBillerEditPreviewService: changes('ABL'),
    ScheduledTransferEditPreviewService: changes('SL', 'CC', 'BN', 'BL', 'ABN', 'ABL'),

    ScheduledTransferEditSubmitService: authorises('scheduleChange'),
  },

  stubs({ bank, customer, ask }) {
    // Midnight on the Wednesday of next week, with weeks starting on Sunday: 4 days ahead on a
    // Saturday, 10 on a Sunday. The first payment is therefore still to come on whatever day this
    // runs.
    const first = dayjs().startOf('day').add(1, 'week').day(3)
    const [from] = accountsOf(customer, 'OPR')
    const [payee, biller] = [payeesOf(customer)[0]!, billersOf(customer)[0]!]
    // The amount here is in hundredths, so 150000n is 1,500 rupees, while the requests below count
    // in rupees.
    const schedule = (to: Destination) =>
      transfersOf(bank).schedule(
        { payer: customer, from: from!, to, amount: 150000n, remarks: 'Rent' },
        { first: first.toDate(), frequency: 'M', days: 0, payments: 6, tried: 0, holidayRule: 'NEXT' },
      ).reference
    const referenceID = schedule({
      type: 'ABN',
      name: 'Ravi Kumar',
      accountNumber: '99001122',
      network: 'NFT',
    })
    const bill = schedule({ type: 'ABL', name: 'Village Cable', accountNumber: 'VC 1187' })
    ask('ScheduledTransferEditInitService', { referenceID })

    const fields = {
      referenceID,
      fromIndex: 0,
      currency: RUPEES,
      amount: 1200,
      ...dayParts(first.add(1, 'day').toDate()),
      frequencyType: 'M',
      installments: 5,
    }
    const toPayee = { toType: 'P', txnType: 'PMT', beneficiaryId: payee.accountNumber, networkId: 'WIB' }
    ask('AdhocBeneficiaryEditPreviewService', { ...fields, toType: 'A', txnType: 'PMT' })
    // Index 0 pays, so the money must go to another index: a transfer between an account and
    // itself is refused.
    ask('SelfFundsEditPreviewService', { ...fields, toType: 'O', txnType: 'XFR', toIndex: 1 })
    ask('BeneficiaryEditPreviewService', { ...fields, ...toPayee })
    ask('BillerEditPreviewService', {
      ...fields,
      toType: 'S',
      txnType: 'PMT',
      billerConsumerCode: biller.consumerCode,
    })
    ask('AdhocBillerEditPreviewService', { ...fields, referenceID: bill, toType: 'H', txnType: 'PMT' })
    ask('ScheduledTransferEditPreviewService', { ...fields, ...toPayee })
    ask('ScheduledTransferEditInitService', { referenceID })
  },
} satisfies Feature
