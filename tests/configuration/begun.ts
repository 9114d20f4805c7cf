import type { Documents } from './documents'
import type { ConfiguredEvent } from './events'
import customers from './needs/customers'
import type { Has, Needs } from './needs/Needs'
import payees from './needs/payees'
import payments from './needs/payments'
import services from './needs/services'
import upi from './needs/upi'

export const needs: Needs = { ...customers, ...payees, ...payments, ...services, ...upi }

/** Here the reply decides, and a bank may always answer in one way: any of these will do. */
const ANY_OF: Record<string, string[]> = {
  AppActivationCreditCardAndDebitCardPage: ['onAppActivationCCProceedClick', 'onAppActivationDCProceedClick'],
  BreakFixedDepositAuthentication: ['breakFixedDepositOnlineClick', 'breakFixedDepositOfflineClick'],
  ChangeCCLConfirmPage: ['onNoAuthSuccessClick', 'onSuccessClick'],
  ChequeCommuincationAuthenticate: ['onChequeBookSuccessClick', 'onChequeBookNoAuthSuccessClick'],
  DelinkCreditCardConfirm: ['onNoAuthSuccessClick', 'onSuccessClick'],
  LinkCreditCardConfirm: ['onConfirmClick', 'onSuccessClick'],
  OpenNewOperativeAccountConfirm: ['onOperativeAccountSubmitOnlineClick', 'onOperativeAccountSubmitClick'],
  RegisterOnlineAuthentication: ['gotoSMSAuthPreLoginPage', 'gotoUSSDAuthPreLoginPage'],
  RegisterOTPAuthPage: ['onOnlineOTPCCAuthClick', 'onOnlineOTPDCAuthClick', 'onOnlineOTPAuthClick'],
  RenewFixedDepositAuth: ['renewFixedDepositOnlineClick', 'renewFixedDepositOfflineClick'],
  RetailUserTransactionDetailsPage: [
    'onLoanTransSearchClick',
    'onOprTransSearchClick',
    'onDepTransSearchClick',
  ],
  UpdatePrimaryAccountAuthPage: ['onUpdatePrimaryAccountNoAuthClick', 'onUpdatePrimaryAccountConfirmClick'],
}

/** Only the stubs raise the former, which no customer has, and who logs out does so without the latter, too. */
const NEVER_MISSING = /^(onStub\w+|onLogoutClickOK)$/

/** A bank without companies, whose requests others approve, has it in no workflow. */
const OF_COMPANIES = 'onRuleSelected'

interface Begun {
  documents: Documents
  /** Those that somebody can raise. */
  events: Iterable<ConfiguredEvent>
  pages: Iterable<string>
}

/**
 * Tells whether customers of a bank can come to raise an event of a page. What begins its way is a page, an event of any page or
 * of a certain one ("Page event"), an entry of the menu for who has signed in or has not ("event LGN"), or the kind of sign-in.
 */
export function raisedReader({ documents, events, pages }: Begun): (page: string, event: string) => boolean {
  const begun = new Set([...pages, documents.app.appConfigParams[1]?.BUILDTYPE])
  for (const { page, entry } of events) begun.add(entry.eventName).add(`${page} ${entry.eventName}`)
  for (const { event, menuAccessibility } of documents.menu) {
    for (const who of menuAccessibility === 'BOTH' ? ['LGN', 'NGN'] : [menuAccessibility])
      begun.add(`${event.eventname} ${who}`)
  }
  const has: Has = (...names) => names.some(name => begun.has(name))
  return (page, event) => {
    if (NEVER_MISSING.test(event)) return false
    if (event === OF_COMPANIES) return has(event)
    const others = ANY_OF[page]?.includes(event) ? ANY_OF[page] : []
    const way = needs[page]?.[event] ?? true
    const isBegun = typeof way === 'string' ? has(way) : typeof way === 'function' ? way(has) : way
    return isBegun && !has(...others.map(one => `${page} ${one}`))
  }
}
