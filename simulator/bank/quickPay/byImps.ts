/*
 * Builds IMPS payments from form fields, for payees reached by account number and IFSC or by
 * mobile number and MMID. Two factories make the preview adapters: quickPreview takes the paying
 * account by index, adhocPreview by number and with a reply shaped for each way to pay. Both go
 * through paymentOf, which checks the reach and prepares the new payee if one is wanted, and then
 * hand over to askToPay, which holds the payment until it is authorised.
 */
import type { ImpsAccounts, ImpsPayment } from '../../../src/viewModels/moveMoney/quickPayReplies'
import { Refusal, type Adapter, type Call } from '../adapter'
import type { Account } from '../customers'
import { addImpsPayee, impsPayeesOf } from '../impsPayees/impsPayees'
import { accountReached, checkReach, type Reach } from '../impsPayees/reach'
import { accountName, accountOf, accountsOf, indexOf } from '../ledger'
import { amountText, moneyText, paise } from '../money'
import { checkNickName } from '../payees/payees'
import type { Sent } from '../sparse'
import { readAmount } from '../transfers/orders'
import { askToPay, previewOf, resultOf, wantsPayee, type NewPayee } from './payments'

/**
 * Missing fields become empty strings, so later code can choose between account and mobile with a
 * plain ||. checkReach refuses a wrong reach before any payment is built.
 */
function reachOf({ bank, fields }: Call): Reach {
  const { accountNo = '', ifsc = '', mobileNo = '', mmid = '' } = fields
  const reach = { accountNo, ifsc, mobileNo, mmid }
  checkReach(bank, reach)
  return reach
}

/**
 * Prepares a payee without saving it. askToPay calls check at the preview and again just before
 * paying, and save after the money has gone.
 */
function payeeOf(call: Call, reach: Reach): NewPayee | undefined {
  if (!wantsPayee(call)) return undefined
  const { customer } = call.session
  const { nickName = '', reference = '' } = call.fields
  return {
    nickName,
    // Reads the list anew at each call, so a nickname taken between preview and payment is
    // noticed.
    check: () => checkNickName(impsPayeesOf(customer), nickName),
    save: () => addImpsPayee(call.bank, customer, { ...reach, nickName, reference }),
  }
}

function paymentOf(call: Call, from: Account) {
  const reach = reachOf(call)
  const payee = payeeOf(call, reach)
  const number = reach.accountNo || reach.mobileNo
  // Empty strings fall through as well as missing ones. With no beneficiary name and the nickname
  // Ravi the payment goes to "Ravi"; with neither, a payment to mobile 9447033120 bears that
  // number as its name.
  const name = call.fields.beneficiaryName || payee?.nickName || number
  const account = accountReached(call.bank, reach)
  return { from, payee, to: { type: 'ABN', name, accountNumber: number, network: 'IMF', account } } as const
}

/** Asks to pay from an account that is chosen by its index. */
export const quickPreview =
  (kind: string): Adapter =>
  call => {
    // Passes no auth, so askToPay falls back to an SMS OTP whatever the amount.
    const from = accountOf(call.session.customer, 'OPR', call.fields.fromIndex)
    return askToPay(call, { kind, ...paymentOf(call, from), details: previewOf(call), answer: resultOf })
  }

export function accountsThatPay({ session: { customer } }: Call): Sent<ImpsAccounts>[] {
  const impsRegisteredAccounts = accountsOf(customer, 'OPR').map(account => ({
    accountNumber: accountName(account),
    index: indexOf(customer, account),
    accountNumberValue: account.number,
    accountBalance: moneyText(account.balance),
  }))
  return [{ impsRegisteredAccounts }]
}

/** A merchant gets this much without a proof. */
const SMALL_AMOUNT = paise('100')

/** How each way to pay is told to the app. */
const WAYS = {
  payImpsAccount: ({ fields }: Call, amount: string): Sent<ImpsPayment> => ({
    beneficiaryAccountNo: fields.accountNo,
    beneficiaryIFSC: fields.ifsc,
    amount,
  }),
  payImpsMobile: ({ fields }: Call, amount: string): Sent<ImpsPayment> => ({
    mmid: fields.mmid,
    mobileNumber: fields.mobileNo,
    amount,
  }),
  // The same form fields go out under other keys here: mmid as beneficiaryMMID, and the amount as
  // entryAmount.
  payImpsMerchant: ({ fields }: Call, entryAmount: string): Sent<ImpsPayment> => ({
    beneficiaryMMID: fields.mmid,
    beneficiaryMobileNo: fields.mobileNo,
    merchantReferenceNo: fields.reference,
    entryAmount,
  }),
}

/** Asks to pay from an account that is named by its number. */
export const adhocPreview =
  (kind: keyof typeof WAYS): Adapter =>
  call => {
    const { fromAccount, nickName, reference } = call.fields
    // Searches the customer's own accounts only, so the number of somebody else's account is
    // refused as not found.
    const from = accountsOf(call.session.customer, 'OPR').find(account => account.number === fromAccount)
    if (!from) throw new Refusal('This account was not found.')
    if (kind === 'payImpsMerchant' && !reference) throw new Refusal("Please enter the merchant's reference.")
    const payment = paymentOf(call, from)
    const { entered } = readAmount(call)
    // Serves twice: as the details of the preview, and spread into the final answer, so both tell
    // the app the same. bnfNickname stays undefined when no payee is to be saved.
    const details: Sent<ImpsPayment> = {
      ...WAYS[kind](call, amountText(entered)),
      fromAccount: accountName(from),
      savePayee: payment.payee ? 'Yes' : 'No',
      bnfNickname: payment.payee && nickName,
    }
    // For a merchant, 100 rupees exactly need no proof and 100.01 need an SMS OTP. The empty
    // string matters: undefined would let askToPay put its default of SMS OTP in place.
    return askToPay(call, {
      kind,
      ...payment,
      auth: kind === 'payImpsMerchant' && entered <= SMALL_AMOUNT ? '' : 'SMS OTP',
      details,
      // The app writes the reference behind the words.
      answer: (words, transactionDetails): Sent<ImpsPayment>[] => [
        {
          ...details,
          successMessage: transactionDetails ? `${words} Your reference number` : words,
          transactionDetails,
        },
      ],
    })
  }
