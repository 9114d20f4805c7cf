import type { Documents } from './documents'
import type { ConfiguredEvent } from './events'
import common, { opened } from './needs/common'
import customers from './needs/customers'
import type { Has, Needs, Way } from './needs/Needs'
import payees from './needs/payees'
import payments from './needs/payments'
import services from './needs/services'
import upi from './needs/upi'

export const needs: Needs = { ...common, ...customers, ...payees, ...payments, ...services, ...upi }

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

interface Raised {
  /** Whether customers can come to raise an event of a page. */
  isRaised(page: string, event: string): boolean
  /** The pages that the app opens by itself. */
  opened: string[]
}

/**
 * Tells what customers of a bank can come to. What begins a way is a page, an event of any page or of a certain one ("Page event"),
 * an entry of the menu for who has signed in or has not ("event LGN"), the kind of sign-in, or a plug-in of the step-up framework.
 */
export function readBegun({ documents, events, pages }: Begun): Raised {
  const begun = new Set([...pages, ...documents.plugins, documents.app.appConfigParams[1]?.BUILDTYPE])
  for (const { page, entry } of events) begun.add(entry.eventName).add(`${page} ${entry.eventName}`)
  for (const { event, menuAccessibility } of documents.menu) {
    for (const who of menuAccessibility === 'BOTH' ? ['LGN', 'NGN'] : [menuAccessibility])
      begun.add(`${event.eventname} ${who}`)
  }
  const has: Has = (...names) => names.some(name => begun.has(name))
  const isBegun = (way: Way) =>
    typeof way === 'string' ? has(way) : typeof way === 'function' ? way(has) : way

  return {
    isRaised(page, event) {
      if (NEVER_MISSING.test(event)) return false
      if (event === OF_COMPANIES) return has(event)
      const others = ANY_OF[page]?.includes(event) ? ANY_OF[page] : []
      return isBegun(needs[page]?.[event] ?? true) && !has(...others.map(one => `${page} ${one}`))
    },
    opened: Object.keys(opened).filter(page => isBegun(opened[page]!)),
  }
}
