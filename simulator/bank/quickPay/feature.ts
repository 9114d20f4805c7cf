/*
 * Maps the app's quick payment services to their adapters, within the bank and by IMPS. The ways
 * to pay follow one pattern: an init service offers accounts, a preview checks the form and holds
 * the payment, and a submit authorises it. Preview and submit are tied by the kind alone, so a
 * kind renamed on one side has to be renamed on the other, including quickPay, whose preview sets
 * it in withinBank.ts.
 */
import { authorises } from '../authorisation'
import { branchOf, OTHER_BANKS } from '../branches'
import type { Feature } from '../Feature'
import { listMmidBanks, MMID_BANKS } from '../impsPayees/mmidBanks'
import { RUPEES } from '../money'
import { accountsToPayFrom } from '../transfers/offers'
import { accountsThatPay, adhocPreview, quickPreview } from './byImps'
import { askToPayAccount, checkPayee, findHolder } from './withinBank'

/** Payments to somebody who is no payee. */
export const quickPay = {
  adapters: {
    QuickPayInitService: accountsToPayFrom,
    QuickPayAccountService: findHolder,
    QuickPayPayeeService: checkPayee,
    QuickPayPreviewService: askToPayAccount,
    QuickPaySubmitService: authorises('quickPay'),

    QuickIfscInitService: accountsToPayFrom,
    // Gives a list in either case: a known IFSC yields one branch, while an unknown one becomes
    // [[]], which flat turns into an empty list.
    IFSCCheckService: ({ fields }) => [{ bankDetails: [branchOf(fields.ifsc) ?? []].flat() }],
    QuickIfscPreviewService: quickPreview('quickIfsc'),
    QuickIfscSubmitService: authorises('quickIfsc'),

    // Adds the banks' MMIDs behind the usual offer of accounts, as further records of the same
    // reply.
    QuickMobileInitService: call => [...accountsToPayFrom(call), ...listMmidBanks()],
    QuickMobilePreviewService: quickPreview('quickMobile'),
    QuickMobileSubmitService: authorises('quickMobile'),

    AdhocIMPSInitService: accountsThatPay,
    AdhocIMPSAccountPreviewService: adhocPreview('payImpsAccount'),
    AdhocIMPSAccountSubmitService: authorises('payImpsAccount'),
    AdhocIMPSMobilePreviewService: adhocPreview('payImpsMobile'),
    AdhocIMPSMobileSubmitService: authorises('payImpsMobile'),
    AdhocIMPSMerchantPreviewService: adhocPreview('payImpsMerchant'),
    AdhocIMPSMerchantSubmitService: authorises('payImpsMerchant'),
  },

  // Asks for previews and lookups but submits nothing, so no money moves here.
  stubs({ bank, ask }) {
    const neighbour = { accountNo: bank.customer('stepup').accounts[0]!.number }
    // Carries the paying account twice, because the Quick previews read fromIndex and the Adhoc
    // ones fromAccount. The amount of 500 is above the merchant limit of 100, so the merchant
    // preview asks for a proof too.
    const now = { fromIndex: 0, fromAccount: '501004475538', amount: '500', currency: RUPEES }
    const toBank = { accountNo: '4471002981653', ifsc: OTHER_BANKS[0]!.bankValue }
    const toMobile = { mobileNo: '9447033120', mmid: MMID_BANKS[1]!.MMID }
    const asPayee = (nickName: string) => ({ savePayee: true, nickName })
    ask('QuickPayAccountService', { ...now, ...neighbour })
    ask('QuickPayPayeeService', neighbour)
    ask('QuickPayPreviewService', { ...now, ...neighbour })
    ask('IFSCCheckService', toBank)
    ask('QuickIfscPreviewService', { ...now, ...toBank, beneficiaryName: 'Ravi Kumar' })
    ask('QuickMobilePreviewService', { ...now, ...toMobile })
    ask('AdhocIMPSAccountPreviewService', { ...now, ...toBank, ...asPayee('Tailor') })
    ask('AdhocIMPSMobilePreviewService', { ...now, ...toMobile })
    ask('AdhocIMPSMerchantPreviewService', { ...now, ...toMobile, reference: '0072' })
  },
} satisfies Feature
