/*
 * Puts together the reply with a customer's name, formats and accounts, from the session and the
 * current state of the bank. Accounts are split by kind into three lists, and cards get their own.
 * Nothing is stored, so a later call shows balances and unread mails as they are then.
 */
import dayjs from 'dayjs'
import type { AccountSummaryEntry, CustomerInfo } from '../../../src/viewModels/dashboard/customerInfo'
import { listCards } from '../creditCards/cards'
import type { Account, Customer } from '../customers'
import { dateText, patternOf } from '../dates'
import { masterIdOf } from '../identity/userIds'
import { accountsOf, indexOf, masked } from '../ledger'
import { unreadMails } from '../mails/mails'
import { moneyText, RUPEES } from '../money'
import type { Session } from '../Sessions'

const USER_TYPES = { retail: '1', corporate: '2' }

/**
 * The index comes from indexOf and not from the position in this list, because the lists are split
 * by kind and other requests name an account by the same index.
 */
const summary = (customer: Customer, kind: Account['kind']): AccountSummaryEntry[] =>
  accountsOf(customer, kind).map(account => ({
    accountIndex: indexOf(customer, account),
    mainAccountType: kind,
    accountId: masked(account.number),
    accountType: account.product,
    subAccountTypeDesc: account.description,
    balance: moneyText(account.balance),
    currency: RUPEES,
    accountNickName: account.nickname,
  }))

/** What the bank tells the app when a customer has signed in, and whenever they come back to the dashboard. */
export function customerInfo({ user, customer, previousSignIn }: Session): CustomerInfo {
  // The separator is read from the pattern as its first character that is no letter, digit or
  // underscore: "dd-MM-yyyy" gives "-". A pattern without one would throw.
  const pattern = patternOf(customer)
  return {
    customerName: customer.name,
    userType: USER_TYPES[customer.kind],
    // Who works for a company goes by an ID of their own.
    Cust_Id: customer === user.worksFor ? user.id : customer.id,
    masterUserID: masterIdOf(user),
    lastLogin: `${dateText(customer, previousSignIn)} ${dayjs(previousSignIn).format('HH:mm:ss')}`,
    MenuOptionList: customer.menuOptions,
    UserAppPrefrences: {
      Formatting: {
        date: { Format: pattern, Separator: /\W/.exec(pattern)![0], ServerDate: dateText(customer) },
        currency: { code: RUPEES, Symbol: '₹' },
        otherAppParameters: { unreadMailCount: String(unreadMails(customer)), segment: customer.kind },
      },
    },
    operativeAccountsList: summary(customer, 'OPR'),
    depositAccountsList: summary(customer, 'DEP'),
    loanAccountsList: summary(customer, 'LON'),
    ccList: listCards(customer),
  }
}
