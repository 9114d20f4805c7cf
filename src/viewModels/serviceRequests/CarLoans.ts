import { asChosen } from '@/utils/accounts/chosen'
import { accountName, nameOfNumber } from '@/utils/accounts/ownAccounts'
import { firstOf, maybe, read, withKnown } from '@/utils/connection/blanks'
import type { ResponseRecord } from '@/utils/connection/messages'
import { proofIn } from '@/utils/connection/records'
import { isValidDate, paddedDayParts } from '@/utils/format/dates'
import { offerIn, openForm } from '../forms'
import { subject } from '../subjects'
import { AmountTexts } from './AmountTexts'
import { carLoanDetails, carLoanOffer, type CarLoanDetails, type CarLoanOffer } from './applicationReplies'
import { ACCOUNT, FROM_ACCOUNT, INTO_ACCOUNT } from './applyCarLoanModel'

const takesAccount = (mode: string) => [INTO_ACCOUNT, FROM_ACCOUNT].includes(mode)

/** What the form offers. Whoever has no account is offered no way that needs one. */
function offerOf(offer: CarLoanOffer) {
  const { accountDetails: accountList } = offer
  const usable = (modes: CarLoanOffer['DisbursementMode']) =>
    modes.filter(({ Value }) => accountList.length || !takesAccount(Value))
  return {
    accountList,
    currencyList: offer.currency,
    disbursementMode: usable(offer.DisbursementMode),
    principalPaymentMode: usable(offer.PrincipalPaymentMode),
    interestPaymentMode: usable(offer.InterestPaymentMode),
    interestRateValue: offer.interestRateValue,
  }
}

/** What the bank has understood, under the names of the form. */
export const enteredOf = (details: CarLoanDetails) => ({
  currency: details.userChosenCurrencyDesc,
  loanAmount: details.userEnteredAmount as string | number,
  date: details.loanStartDate as Date | string,
  InterestRate: details.interestRateValue,
  purpose: details.purpose ?? '',
  disbursementMode: details.disbursementModeDesc,
  accountNumberDisbursement: details.userChosenAccid,
  principalPayment: details.principalPayModeDesc,
  accountNumberPrincipal: details.prinPayAcc,
  interestPaymentMode: details.interestPayModeDesc,
  accountNumberInterest: details.intPayAcc,
})
export type CarLoan = ReturnType<typeof enteredOf>

const values = () => ({ applyCarLoanResponse: offerOf(read(carLoanOffer, undefined)) })

/** Applying for a car loan. */
export class CarLoans extends subject({ values, uses: [AmountTexts] }) {
  initApplyCarLoan(records?: ResponseRecord[]): void {
    openForm(this.applyCarLoanModel, offerIn(records, carLoanOffer), offer =>
      this.beginCarLoan(offerOf(offer)),
    )
  }

  /** After an application, a workflow may lead back to the form without asking the bank for its lists again. */
  beginCarLoan(offer = this.applyCarLoanResponse): void {
    const { applyCarLoanModel: model } = this
    model.resetAplyCarLoanModel()
    this.applyCarLoanResponse = offer
    model.InterestRate = offer.interestRateValue
    if (offer.currencyList.length === 1) model.currency = offer.currencyList[0]!.currency
  }

  /** The customer has left the form and what follows it. */
  forgetCarLoan(): void {
    this.beginCarLoan(offerOf(read(carLoanOffer, undefined)))
  }

  parseLoanDate(): void {
    const { day, month, year } = paddedDayParts(this.applyCarLoanModel.date)
    Object.assign(this.applyCarLoanModel, { loanDay: day, loanMonth: month, loanYear: year })
  }

  /** Makes the form ready to be sent, without an account that a mode before has asked for. */
  prepareCarLoan(): void {
    const { applyCarLoanModel: model } = this
    this.context.root.resetAuthorisation()
    model.previewResponse = read(carLoanDetails, undefined)
    if (model.disbursementMode !== INTO_ACCOUNT) model.accountNumberDisbursement = ''
    if (model.principalPayment !== FROM_ACCOUNT) model.accountNumberPrincipal = ''
    if (model.interestPaymentMode !== FROM_ACCOUNT) model.accountNumberInterest = ''
    model.unFormatNumbers()
    this.convertToStr()
  }

  initCarLoanPreview(records?: ResponseRecord[]): void {
    const details = firstOf(records, maybe(carLoanDetails))
    if (!details) return
    const { applyCarLoanModel: model } = this
    model.previewResponse = this.asEntered({
      ...details,
      userEnteredAmount: details.userEnteredAmount.replaceAll(',', ''),
      purpose: details.purpose ?? model.purpose,
    })
    model.hidePurpose = model.previewResponse.purpose !== ''
    model.auth = proofIn(records)
  }

  initCarLoanSuccess(records?: ResponseRecord[]): void {
    const { applyCarLoanModel: model } = this
    const details = withKnown(firstOf(records, carLoanDetails), model.previewResponse)
    Object.assign(model, enteredOf(this.namingAccounts(details)), {
      responseText: details.success || model.responseText,
    })
  }

  /** The loan, with the form's own words for what the bank leaves out. */
  private asEntered(details: CarLoanDetails): CarLoanDetails {
    const { applyCarLoanModel: model, applyCarLoanResponse: offer } = this
    const nameOf = (modes: CarLoanOffer['DisbursementMode'], chosen: string) =>
      takesAccount(chosen) ? ACCOUNT : (modes.find(({ Value }) => Value === chosen)?.Content ?? '')
    const numberOf = (chosen: string) =>
      offer.accountList.find(one => one.accountNumberValue === chosen)?.accountNumber ?? ''
    return this.namingAccounts(
      withKnown(details, {
        userChosenCurrencyDesc: model.currency,
        userChosenCurrencyValue: model.currency,
        userEnteredAmount: model.confirmLoanAmount,
        loanStartDate: isValidDate(model.date) ? this.context.root.displayDate(model.date) : '',
        interestRateValue: offer.interestRateValue,
        disbursementModeDesc: nameOf(offer.disbursementMode, model.disbursementMode),
        userChosenAccid: numberOf(model.accountNumberDisbursement),
        principalPayModeDesc: nameOf(offer.principalPaymentMode, model.principalPayment),
        prinPayAcc: numberOf(model.accountNumberPrincipal),
        interestPayModeDesc: nameOf(offer.interestPaymentMode, model.interestPaymentMode),
        intPayAcc: numberOf(model.accountNumberInterest),
      }),
    )
  }

  private namingAccounts(details: CarLoanDetails): CarLoanDetails {
    const { applyCarLoanModel: model, applyCarLoanResponse: offer } = this
    const nameOf = (told: string, chosen: string) => {
      const account = offer.accountList.find(one => one.accountNumberValue === chosen)
      return asChosen(nameOfNumber(offer.accountList, told), account ? accountName(account) : '')
    }
    return {
      ...details,
      userChosenAccid: nameOf(details.userChosenAccid, model.accountNumberDisbursement),
      prinPayAcc: nameOf(details.prinPayAcc, model.accountNumberPrincipal),
      intPayAcc: nameOf(details.intPayAcc, model.accountNumberInterest),
    }
  }
}
