import { firstOf } from '@/utils/connection/blanks'
import type { EngineReply, ResponseRecord } from '@/utils/connection/messages'
import { withChosen } from '@/utils/accounts/chosen'
import { toldApart } from '@/utils/accounts/ownAccounts'
import { offerIn, openForm } from '../forms'
import { subject } from '../subjects'
import { aadhaarLink, aadhaarLinks } from './aadhaarReplies'
import { CreditCardLinks } from './CreditCardLinks'
import { CreditCardRequests } from './CreditCardRequests'
import { DIGIT_LETTERS } from './digitLetters'
import { offeredName, RequestFields } from './RequestFields'
import { TextChecks } from './TextChecks'

const values = () => ({
  /** The customer comes back to the form, which then keeps what it has. */
  aadhaarForm: { isBack: false },
  /** The link that was asked for last, as it was shown last: all but the end of the number is hidden. */
  enteredLink: { account_id: '', aadhar_id: '' },
})

/** Links Aadhaar numbers to accounts. The forms of credit cards lend their fields. */
export class AadhaarSeeding extends subject({
  values,
  uses: [TextChecks, RequestFields, CreditCardRequests, CreditCardLinks],
}) {
  /** Nothing is left of an account and a number that were entered. */
  forgetAadhaar(): void {
    Object.assign(this.blockCreditCardModel, { selectedAccountID: '', accountIDList1: [], adhrList: [] })
    Object.assign(this.linkCreditCardModel, { ccNo1: '', ccNo2: '', ccNo3: '', cardNo: '' })
  }

  fetchAadhaarInitService(records?: ResponseRecord[]): void {
    const { blockCreditCardModel: model } = this
    openForm(this.aadhaarForm, offerIn(records, aadhaarLinks), ({ account, aadharList }) => {
      this.forgetAadhaar()
      model.adhrList = aadharList
      model.accountIDList1 = toldApart(account, 'accountNumberMasked', 'accountNumber')
    })
    this.leaveWithoutAccounts(model.accountIDList1, 'onServiceReqCloseClick')
  }

  combineAdhrCard(): void {
    const { ccNo1, ccNo2, ccNo3 } = this.linkCreditCardModel
    const { accountIDList1, selectedAccountID } = this.blockCreditCardModel
    this.linkCreditCardModel.cardNo = this.maskingAadharNo(ccNo1) + ccNo2 + ccNo3
    this.enteredLink = {
      account_id: offeredName(accountIDList1, selectedAccountID),
      aadhar_id: this.convertStringToMasked(ccNo1 + ccNo2 + ccNo3),
    }
  }

  /** The link in the bank's words, and else as it was shown last. The account keeps the name by which it was chosen. */
  linkIn(reply: EngineReply): { account_id: string; aadhar_id: string } {
    const { account_id, aadhar_id } = withChosen(firstOf(reply, aadhaarLink), this.enteredLink, 'account_id')
    this.enteredLink = { account_id, aadhar_id: this.convertStringToMasked(aadhar_id) }
    return this.enteredLink
  }

  maskingAadharNo(value: string | number): string {
    return String(value).replace(/\d/g, digit => DIGIT_LETTERS[Number(digit)]!)
  }
}
