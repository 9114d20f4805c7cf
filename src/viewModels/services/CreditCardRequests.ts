import { later, subject } from '../subjects'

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

    resetBlockCreditCardModel(): void {
      Object.assign(this, blockFields())
    },
  },
})

/** What is asked for a credit card. */
export class CreditCardRequests extends subject({ values }) {}
