import type { Code } from './code'
import type { ConfiguredEvent } from './events'
import { isPreview } from './proofs'

/**
 * Member that holds a place in a list → the one with the entry's own number, which goes with it wherever somebody is paid or something
 * is changed: the list at the bank may have changed since. What leads to a page that asks for a proof does that. Where several lists
 * share a member, or a dialog asks for the proof, the events are named.
 */
export const NUMBERS: [place: string, number: string, events?: RegExp][] = [
  // Payees
  ['payee.selectedPayeeIndex', 'payee.imps.benId', /^onIMPS(Delete|Confirm|PageInit)Click$/],
  ['payee.selectedPayeeIndex', 'payee.openedPayeeId'],
  [
    'moveMoney.common.toIndex',
    'moveMoney.transfers.paidPayeeId',
    /^on(TransfersPayNow|(Transfers|Recurring)SchedulePay)Click$/,
  ],
  [
    'moveMoney.SDTransferModel.toIndex',
    'moveMoney.SDTransferModel.destination.accountNumber',
    /^onEdit(Recurring)?(Benf|Biller)SchedulePayClick$/,
  ],
  [
    'otherBankTransfer.beneficiaryAccountDetails.accountIndex',
    'otherBankTransfer.beneficiaryAccountDetails.accountNumber',
    /^onOtherBankInitiateTransferSubmit$/,
  ],
  [
    'withinBankTransfer.beneficiaryAccountDetails.accountIndex',
    'withinBankTransfer.beneficiaryAccountDetails.accountNumber',
    /^onWithinBankInitiateTransferSubmit$/,
  ],
  // Billers
  ['payee.selectedBillerIndex', 'payee.billerDetailsModel.billerConsumerCode'],
  ['mobileRecharge.selectedPayeeIndex', 'mobileRecharge.SubscriptionId'],
  [
    'moveMoney.common.toIndex',
    'moveMoney.billPayment.selectedBiller.billerConsumerCode',
    /^on(BillPayNow|(Schedule|Recurring)BillPay)Click$/,
  ],
  [
    'moveMoney.common.toIndex',
    'moveMoney.billPayment.selectedBiller.billerName',
    /^on((QR)?AdhocBillerPayNow|ScheduleAdhocPay)Click$/,
  ],
  // UPI
  ['payee.selectedToVPA', 'payee.selectedPayeeVPAForSM', /^onSendMoneyContinueClick$/],
  ['payee.selectedFromVPA', 'payee.selectedDebitVPAForSM', /^onSendMoney(Continue|Auth)Click$/],
  [
    'payee.cmSelectedFromVPA',
    'payee.selectedFromVPAForCM',
    /^(onCollectMoneyContinueClick|collectMoneyRegBengSubmit)$/,
  ],
  [
    'payee.selectedRequestIndex',
    'payee.selectedRequestDetails.refId',
    /^onCollectMoney(Approve|Reject)AuthClick$/,
  ],
  [
    'payee.selectedVPAPayeeIndex',
    'payee.selectedVPAPayeeDetails.beneficiaryId',
    /^onVPAPayeeDeleteAuthClick$/,
  ],
  ['payee.selectedVPAIndex', 'payee.selectedVPADetails.vpaId'],
  // Cards, and the accounts that they belong to
  ['payee.selectedQRCardNumber', 'payee.chosenCard.cardNumber'],
  ['payee.selectedCardIndex', 'payee.selectedCardDetails.cardNumber'],
  ['creditCard.ccIndexStr', 'creditCard.cardDetails.creditCardNumber'],
  ['services.blockCreditCardModel.blockCreditCardNumber', 'services.requestedCard.number'],
  ['services.delinkCreditCardModel.selectedCardNumber', 'services.requestedCard.number'],
  ['services.creditCardLimitChange.ccSelected', 'services.requestedCard.number'],
  ['services.reqCCPinModel.cardNumber', 'services.requestedCard.number'],
  ['services.applyNewDCModel.accountNumber', 'services.newCardAccount'],
  ...['debitCardCommonData', 'cancelApplyDebitCard', 'ChangeDebitCardPinPageData'].flatMap(
    (form): [place: string, number: string][] => [
      [`services.${form}.debitCardNumber`, `services.${form}.chosen.card`],
      [`services.${form}.accountNumber`, `services.${form}.chosen.account`],
    ],
  ),
]

/** What tells whom or what is meant as well as one of these numbers. */
const AS_GOOD: Record<string, string[]> = {
  'payee.openedPayeeId': [
    'payee.beneficiaryDetails.beneficiaryId',
    'payee.beneficiaryDetails.beneficaryAccountNo',
    'payee.payeeModel.accountNumber',
  ],
  'payee.selectedRequestDetails.refId': ['payee.selectedRequestDetails.txnId'],
  'payee.selectedVPAPayeeDetails.beneficiaryId': ['payee.selectedVPAPayeeDetails.beneficiaryAccount'],
  'mobileRecharge.SubscriptionId': ['mobileRecharge.billID'],
}

/** The places in lists that an event sends alone: each with the number that has to go with it. */
export function placesAlone(event: ConfiguredEvent, code: Code): [place: string, number: string][] {
  const { eventName, parameters = {} } = event.entry
  const sent = Object.values(parameters).flat()
  const changes = isPreview(event, code)
  return sent.flatMap((place): [string, string][] => {
    const rows = NUMBERS.filter(
      ([other, , events]) => other === place && (events?.test(eventName) ?? changes),
    )
    const [, number] = rows[0] ?? []
    if (!number || [number, ...(AS_GOOD[number] ?? [])].some(one => sent.includes(one))) return []
    return [[place, number]]
  })
}
