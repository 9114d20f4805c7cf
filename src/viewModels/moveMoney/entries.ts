/**
 * What customers enter for a payment, and what follows from it at once, with its blanks. `MoveMoney.beginTransfer`
 * empties all of it: a field that is not here would keep the text of the last payment.
 */
import type { BankBranch, Frequency, HolidayRule, NotificationField } from './replies'

/** The account that pays, and who is paid. */
export const noEnds = () => ({
  /**
   * The `accountIndex` of the account that pays, as it is chosen. For a pending bill it is the account's
   * `fromAccountIndex`, and its `value` is sent.
   */
  selectedFromAccount: '',
  /** The index of the payee, own account, biller or bill that is paid. */
  toIndex: '',
  /** What the "to" field holds: a name to read, or the index that was chosen in it. */
  toAccountString: '',
})

export const noAmount = () => ({
  currency: '',
  /** The amount as its field holds it. */
  displayAmt: '',
  /** The amount in the bank's own words, once it has looked at the payment. */
  displayAmount: '',
})

/** By which network the money goes, and what the customer notes about it. */
export const noNetwork = () => ({ networkId: '', remarks: '' })

/** The day, and how often. With the frequency goes all that follows from it: the next transfer must not repeat like this one. */
export const noPaymentDays = (today: Date) => ({
  displayDate: today as Date | string,
  frequencyType: '',
  /** "R" for a transfer that repeats. */
  scheduleType: '',
  noOfDays: '',
  /** The days between two transfers have to be given. */
  isNoOfDayEmpty: false,
  installments: '',
  holidayCriteria: '',
})

/** What the lists of a form call the frequency and the holiday rule that were chosen in it. */
export const namesOfDays = (form: {
  frequencyType: string
  frequencyTypeList: Frequency[]
  holidayCriteria: string
  holidayList: HolidayRule[]
}) => ({
  frequency: form.frequencyTypeList.find(one => one.frequencyTypeCode === form.frequencyType)
    ?.frequencyTypeDesc,
  holiday: form.holidayList.find(one => one.holidayCode === form.holidayCriteria)?.holidayDesc,
})

export const noPaymentOption = () => ({
  /** "O" pays now, "R" on a date. */
  paymentOption: '',
  isScheduleTransfer: false,
})

/** Somebody who is paid by the number of an account. */
export const noAccountHolder = () => ({
  toName: '',
  toNameConf: '',
  beneficiaryName: '',
  bankIdentifier: '',
  accountType: '',
})

/** Somebody who is paid by mobile number. */
export const noMobileNumber = () => ({
  mobileNumber: '',
  /** The number can't be anybody's. */
  mobileNumberTestFlag: false,
  BankName: '',
  /** The banks that match `bankIdentifier`. */
  bankName: [] as BankBranch[],
})

/** All that `moveMoney.common` holds of what is entered. */
export const noPayment = (today: Date) => ({
  ...noEnds(),
  ...noAmount(),
  ...noNetwork(),
  ...noPaymentDays(today),
  ...noPaymentOption(),
  ...noAccountHolder(),
  ...noMobileNumber(),
})

/** In `moveMoney.transfers`: somebody who is paid without being registered. */
export const nobodyTyped = () => ({
  beneficiaryName: '',
  accountNo: '',
  routingNum: '',
  selectedBank: '',
  isRoutingNumSet: false,
  addBeneficiary: 'N',
})

/** In `moveMoney.transfers`: where the payee is told of the transfer. */
export const nobodyToTell = () => ({
  /** The addresses as the customer edits them, and as they are sent. */
  notificationFields: [] as NotificationField[],
  notificationValues: [] as NotificationField[],
  isNotificationEmpty: false,
})

export interface ConsumerCodeField {
  billerFieldName: string
  billerFieldValue: string
  /** "text" or "number", in capitals or not. No field asks for anything else. */
  billerFieldType: string
  billerFieldSize: string
}

/** In `moveMoney.billPayment`: what a biller who is not registered knows the customer by. */
export const noConsumerCodes = () => ({
  /** The codes as the customer enters them, and as they are sent. */
  consumerCodeFields: [] as ConsumerCodeField[],
  consumerCodeValues: [] as string[],
  /** The place of the last code. */
  consumerCodeCount: -1,
})
