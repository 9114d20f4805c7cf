import { firstOf, maybe } from '@/utils/connection/blanks'
import type { ResponseRecord } from '@/utils/connection/messages'
import { withoutTime } from '@/utils/format/dates'
import { isWrongAmount } from '@/utils/format/plainAmounts'
import { plainAmount } from '../bankMoney'
import { subject } from '../subjects'
import { Periods } from './Periods'
import { RequestFields } from './RequestFields'
import { formOffer, taxpayer } from './taxReplies'

const person = () => ({
  /** For a bank's own workflow: it is always empty. */
  selectedCustID: '',
  customerName: '',
  PAN_number: '',
  /** The date of birth as it came. `DOB` is without its time. */
  origDOB: '',
  DOB: '',
  mobileNumber: '',
  address: '',
  emailId: '',
  pinCode: '',
  residenceStatus: '',
})

const amounts = () => ({
  estimatedTotalIncome: '',
  aggregateAmountFromOtherBanks: '',
  deductionAmount80C: '',
  deductionAmountOther80C: '',
  lossAmount: '',
})
export type DeclaredAmount = keyof ReturnType<typeof amounts>

const declaration = () => ({
  ...amounts(),
  /** Whether the customer was ever assessed for income tax: "Y", and then the last year of it, or "N". */
  taxAccessed: 'Y',
  /** Forms of this kind that other banks have been given. */
  numberForm: '',
  fdInterest: '',
  /** "H" is for the elderly, and asks for more than "G". */
  formType: '',
  formType15: '',
})

const values = () => ({
  ...person(),
  ...declaration(),
  /** The reply that opens the page of the customer tells who that is. */
  parseFlag: false,
})

/** Forms 15G and 15H, by which customers declare that no tax is due on the interest of their deposits. */
export class TaxDeclaration extends subject({ values, uses: [Periods, RequestFields] }) {
  /** Whether the customer lives in India, in the language of now. A code that we don't know shows as it came. */
  get residentialStatus(): string {
    const { INDIAN, NRI } = this.context.root.appLiterals.APP.REGISTER.FORM_15GH
    return { N: INDIAN, Y: NRI }[this.residenceStatus] ?? this.residenceStatus
  }

  /** Forgets the customer. These requests ask for no kind of account. */
  resetCustDetails(): void {
    Object.assign(this, person(), { accountType: '' })
  }

  /** On the way back from the declaration the last reply tells nothing of the customer. */
  fetchCustAccountDetails(records: ResponseRecord[] | undefined, isToRead: boolean): void {
    const found = isToRead ? firstOf(records, maybe(taxpayer)) : undefined
    if (!found) return
    const { accountName, pan, DOB, mobileNumber, address, emailId, pinCode, residenceStatus } = found
    Object.assign(this, {
      ...{ customerName: accountName, PAN_number: pan, origDOB: DOB, DOB: withoutTime(DOB) },
      ...{ mobileNumber, address, emailId, pinCode, residenceStatus },
    })
  }

  /** Before the bank is asked for the form: nothing of the last one is left. */
  resetForm15GHDetails(): void {
    Object.assign(this, declaration(), { CertificateYear: '' })
  }

  /** Keeps what there is when the customer comes back from the confirmation, whose reply may repeat a part of it. */
  initialize15GHList(records?: ResponseRecord[]): void {
    const { fdInterest, formType } = firstOf(records, formOffer)
    if (fdInterest !== undefined || formType !== undefined) this.fdInterest = fdInterest ?? ''
    if (formType) Object.assign(this, { formType, formType15: `15${formType}` })
    this.offerYears(7)
  }

  /** Another number of forms stands for another amount. */
  aggregateAmountFromOtherBanksValidation(numberForm: string): void {
    if (numberForm === '') return
    this.aggregateAmountFromOtherBanks = Number(numberForm) === 0 ? '0' : ''
    this.context.root.pageErrorArr['services.aggregateAmountFromOtherBanks'] = null
  }

  /** Whether something is wrong with a deduction or a loss: one that is named is no less than a rupee. */
  checkAmount1(amount: string): boolean {
    return isWrongAmount(amount, 1)
  }

  /** Whether something is wrong with an income, which may be nothing. */
  checkAmount4(amount: string): boolean {
    return isWrongAmount(amount, 0)
  }

  /** An amount without the groups that its field shows. */
  plainAmount(name: DeclaredAmount): string {
    return plainAmount(this.context, this[name])
  }

  /** Sends the declaration to be confirmed, once all its amounts are right. */
  fetch15GHAuthModeClick(numberForm: string, otherAmount: string): void {
    const { root, page } = this.context
    root.resetAuthorisation()
    if (this.taxAccessed === 'N') this.CertificateYear = ''
    for (const name of Object.keys(amounts()) as DeclaredAmount[]) this[name] = this.plainAmount(name)
    page.setEvent(numberForm || otherAmount ? 'onFORM15GHFetchAuth2' : 'onFORM15GHFetchAuth')
  }
}
