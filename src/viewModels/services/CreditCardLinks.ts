import { subject } from '../subjects'

const nothingEntered = () => ({
  /** The boxes put together. */
  cardNo: '',
  /** Four digits each. An Aadhaar number is entered in the first three. */
  ccNo1: '',
  ccNo2: '',
  ccNo3: '',
  ccNo4: '',
})

const values = () => ({ linkCreditCardModel: nothingEntered() })

/** Credit cards that are linked to mobile banking. */
export class CreditCardLinks extends subject({ values }) {}
