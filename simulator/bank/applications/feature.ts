/*
 * Ties the applications for an account, a car loan and a credit card to the adapter names that
 * serve them. An Init adapter offers the choices, a Preview adapter takes what was entered, and a
 * Submit adapter, built by `authorises`, names the kind of request it is for. `stubs` asks the
 * Preview adapters with sample fields taken partly from the customer.
 */
import dayjs from 'dayjs'
import { dayParts } from '../../../src/utils/format/dates'
import { authorises } from '../authorisation'
import type { Feature } from '../Feature'
import { RUPEES } from '../money'
import { askForCarLoan, offerCarLoan } from './carLoans'
import { askForNewAccount, offerNewAccount } from './newAccounts'
import { askForCard, offerCards } from './newCards'

/**
 * An account has two Submit adapters because its preview picks the kind by the day: `newAccount`
 * for today, `newAccountByOfficer` for later.
 */
export const applications = {
  adapters: {
    OperativeAccountInitService: offerNewAccount,
    OperativeAccountPreviewService: askForNewAccount,
    OperativeAccountSubmitService: authorises('newAccount'),
    OperativeAccountToOfficerService: authorises('newAccountByOfficer'),

    CarLoanInitService: offerCarLoan,
    CarLoanPreviewService: askForCarLoan,
    CarLoanSubmitService: authorises('carLoan'),

    NewCreditCardInitService: offerCards,
    NewCreditCardPreviewService: askForCard,
    NewCreditCardSubmitService: authorises('newCreditCard'),
  },
  optionalMembers: ['accountNickName', 'interestRateValue', 'dateOfBirth', 'mailingAddress'],

  stubs({ customer, ask }) {
    const [first] = customer.accounts
    const dayIn = (days: number) => {
      // `dayParts` calls the day of the month `date`, while the previews read `day`, so it is
      // renamed on the way.
      const { date: day, ...others } = dayParts(dayjs().add(days, 'day').toDate())
      return { day, ...others }
    }
    const { number: account } = first!
    // Tomorrow takes the path through an officer and today the one that opens at once, so both
    // kinds of request come up.
    for (const days of [1, 0]) {
      ask('OperativeAccountPreviewService', {
        currency: 'INR|1',
        account,
        ...dayIn(days),
        amount: 2500,
        branch: '0013',
        name: 'Savings',
        address: '14 Temple Road',
        city: 'Palakkad',
        postalCode: '678001',
        country: 'IN',
      })
    }
    ask('CarLoanPreviewService', {
      currency: RUPEES,
      ...dayIn(1),
      amount: 450000,
      purpose: 'Second-hand car',
      disbursementMode: 'Credit to Account',
      disbursementAccount: first!.number,
      principalMode: 'Debit to Account',
      principalAccount: first!.number,
      interestMode: 'Branch',
    })
    // Income, occupation and card type must be codes from the lists in `newCards`, or the preview
    // refuses them.
    ask('NewCreditCardPreviewService', {
      name: customer.name,
      day: 5,
      month: 3,
      year: 1990,
      income: '2',
      occupation: 'FARM',
      cardType: 'CLA',
      address: '14 Temple Road Palakkad 678001 India',
    })
  },
} satisfies Feature
