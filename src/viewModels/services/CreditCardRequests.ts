import { later, subject } from '../subjects'
import type { AadhaarLinks } from './aadhaarReplies'

const blockFields = () => ({
  blockCreditCardNumber: '',
  remarks: '',
  transactionPassword: '',
  responseText: [] as string[],
  creditCardList: [] as { creditcardNumber: string; index: string }[],
})

const values = () => ({
  blockCreditCardModel: {
    ...blockFields(),
    isBack: false,
    auth: later<string>(),
    /** The customer id for which a certificate is asked. */
    selectedCustID: '',
    /** The accounts that can be linked to an Aadhaar number, the chosen one's number, and the links that are there. */
    accountIDList1: [] as AadhaarLinks['account'],
    selectedAccountID: '',
    adhrList: [] as AadhaarLinks['aadharList'],

    resetBlockCreditCardModel(): void {
      Object.assign(this, blockFields())
    },
  },
})

/** What is asked for a credit card. */
export class CreditCardRequests extends subject({ values }) {}
