/*
 * Ties the IMPS service names to the code that answers them. Payees are added, changed, deleted
 * and paid in two steps: a Continue or Preview service checks the request and holds it, then the
 * Submit service authorises what is held under the same kind, such as 'payImpsPayee'. Adding a
 * payee and adding a merchant share one kind, so they differ just in their first step. The samples
 * fill the lists of some customers, and the stubs ask services about the first two entries.
 */
import dayjs from 'dayjs'
import { authorises } from '../authorisation'
import type { Feature } from '../Feature'
import { RUPEES } from '../money'
import { accountsToPayFrom } from '../transfers/offers'
import { addImpsPayee, impsPayeesOf } from './impsPayees'
import { listMmidBanks } from './mmidBanks'
import { askToPayImpsPayee } from './payments'
import {
  askToAddImpsPayee,
  askToAddMerchant,
  askToChangeImpsPayee,
  askToDeleteImpsPayee,
  showImpsPayee,
} from './requests'

/**
 * The order counts: the stubs take the first as a payee and the second as a merchant. Its
 * reference is what makes the second one a merchant.
 */
const SAMPLES = [
  {
    nickName: 'Thankam',
    accountNo: '0040221990',
    ifsc: 'KVRN0001311',
    mobileNo: '9447033120',
    mmid: '9207114',
    reference: '',
  },
  {
    nickName: 'Fish Market',
    accountNo: '',
    ifsc: '',
    mobileNo: '9895120034',
    mmid: '0451208',
    reference: '0072',
  },
]

/** The payees who are paid by IMPS. */
export const impsPayees = {
  adapters: {
    MMIDBankListService: listMmidBanks,

    IMPSPayeeDetailsService: showImpsPayee,
    IMPSAddPayeeContinueService: askToAddImpsPayee,
    IMPSAddMerchantContinueService: askToAddMerchant,
    IMPSAddPayeeSubmitService: authorises('addImpsPayee'),
    IMPSAddMerchantSubmitService: authorises('addImpsPayee'),
    IMPSModifyPayeeInitService: showImpsPayee,
    IMPSModifyPayeeContinueService: askToChangeImpsPayee,
    IMPSModifyPayeeSubmitService: authorises('changeImpsPayee'),
    IMPSDeletePayeeContinueService: askToDeleteImpsPayee,
    IMPSDeletePayeeSubmitService: authorises('deleteImpsPayee'),

    IMPSTransferInitService: accountsToPayFrom,
    IMPSTransferPreviewService: askToPayImpsPayee,
    IMPSTransferSubmitService: authorises('payImpsPayee'),
  },

  samples(bank) {
    for (const userId of ['retail', 'everything'])
      for (const payee of SAMPLES) addImpsPayee(bank, bank.customer(userId), payee)
    // Two payees of the same nickname, told apart by their mobile numbers. This works because
    // addImpsPayee itself doesn't compare nicknames.
    for (const mobileNo of ['9447033120', '9895120034'])
      addImpsPayee(bank, bank.customer('twins'), { ...SAMPLES[0]!, accountNo: '', ifsc: '', mobileNo })
  },

  // Needs a customer with both samples in the list. New nicknames are given for the two additions
  // because a nickname already in the list is refused.
  stubs({ customer, ask }) {
    const [payee, merchant] = impsPayeesOf(customer)
    const named = { payeeId: payee!.id }
    // dayjs counts months from 0, so January needs the 1 that is added here.
    const now = { date: dayjs().date(), month: dayjs().month() + 1, year: dayjs().year() }
    ask('IMPSPayeeDetailsService', named)
    ask('IMPSAddPayeeContinueService', { ...payee, nickName: 'Tailor' })
    ask('IMPSAddMerchantContinueService', { ...merchant, nickName: 'Boatyard' })
    ask('IMPSModifyPayeeInitService', named)
    ask('IMPSModifyPayeeContinueService', { ...payee, ...named, timeStamp: payee!.stamp })
    ask('IMPSTransferInitService')
    ask('IMPSTransferPreviewService', { ...named, ...now, fromIndex: 0, amount: '500', currency: RUPEES })
    ask('IMPSDeletePayeeContinueService', named)
  },
} satisfies Feature
