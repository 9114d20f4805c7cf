/*
 * Holds the customer's standing instructions and carries one of them from the list to its details,
 * and on to a change or a deletion. `chooseInstruction` notes the row and asks for the details.
 * `takeDetails` merges the reply with that row and fills the form, `offerChange` drops choices
 * that are no longer on offer, and `confirmChange` checks the form before its event is set.
 * `SI_ID` ties the steps together: the details can't be asked for without it, and a deleted row is
 * found by it. The form's fields are those of `InstructionTerms`.
 */
import { isSameNumber } from '@/utils/accounts/spellings'
import { firstOf, maybe, read, withKnown } from '@/utils/connection/blanks'
import type { EngineReply } from '@/utils/connection/messages'
import { isValidDate, nowOn, readDate, type ChosenDate } from '@/utils/format/dates'
import { amountIn } from '@/utils/format/amounts'
import { onlyOne } from '@/utils/lists/onlyOne'
import { subject } from '../subjects'
import { BillerForm, noBillerTerms, noVerdicts } from './BillerForm'
import { codeNamed } from './billReplies'
import {
  instruction,
  instructionList,
  type Instruction,
  type InstructionRow,
  type InstructionType,
} from './instructionReplies'
import { InstructionTerms, noInstruction } from './InstructionTerms'

/**
 * Any text but exactly "Autopay" counts as a notification, an empty one too.
 */
const typeOf = ({ InstructionType: type }: Pick<Instruction, 'InstructionType'>): InstructionType =>
  type === 'Autopay' ? 'Autopay' : 'Notification'

/** A day that is written "5/1/2024". */
const fromSlashed = (text: string): ChosenDate => {
  // A text that gives no valid date becomes '', the same blank that an untouched date field holds.
  const day = readDate(text, 'DD/MM/YYYY')
  return isValidDate(day) ? day : ''
}

/** The label of one thing that the biller knows the customer by, and the customer's own. Behind the last one there is no label. */
function parameterOf(details: Instruction, number: number): [label: string | undefined, value: string] {
  const name = `CUST_PARM${number}`
  // `maybe` keeps an absent label apart from an empty one, which the loop in `takeDetails` relies
  // on. An absent value simply becomes ''.
  const { [name]: label, [`${name}_VAL`]: value = '' } = read(
    { [name]: maybe(''), [`${name}_VAL`]: maybe('') },
    details,
  )
  return [label, value]
}

/** The instructions that are there. */
export class KnownInstructions extends subject({
  values: () => ({ bbpsStandardTxnList: [] as InstructionRow[] }),
  uses: [BillerForm, InstructionTerms],
}) {
  openList(reply: EngineReply): void {
    this.resetSIdetails()
    this.loadBBPSStandardTxnList(reply)
  }

  /** A reply without a list leaves the one that is held. */
  loadBBPSStandardTxnList(reply: EngineReply): void {
    // An empty list is still a list, so it does replace the one that is held.
    this.bbpsStandardTxnList = firstOf(reply, instructionList).BBPS_SI_LIST_ARRAY ?? this.bbpsStandardTxnList
  }

  resetSIdetails(): void {
    // What another biller takes says nothing about these.
    const nothing = { ...noInstruction(this.context), ...noBillerTerms(), ...noVerdicts() }
    // `BANK_COU_AMT` reads from `billDetails`, so without this it would still show the addition to
    // an earlier bill.
    Object.assign(this, nothing, { billDetails: undefined })
  }

  /**
   * The row's fields are kept because `takeDetails` adds them to the reply. `SI_ID` has to be set
   * before `viewSIdetails`, which refuses to go on without it.
   */
  chooseInstruction(row: InstructionRow): void {
    this.SI_ID = row.InstructionId
    this.CATEGORY = row.Category
    this.BILLER_NAME = row.Biller
    this.BILLER_NICK_NAME = row.Biller_nickname
    this.SI_TYPE = typeOf(row)
    this.TXN_DATE = row.Txn_Date
    this.viewSIdetails()
  }

  viewSIdetails(): void {
    if (this.context.root.refuseWithout(this.SI_ID)) return
    this.context.page.setEvent('onStandTranListClick|root.mobileRecharge.BbpsSI.takeDetails')
  }

  takeDetails(reply: EngineReply): void {
    const details = firstOf(reply, maybe(instruction))
    // Without details everything stays as it was, the form and the custom fields included.
    if (!details) return
    this.selectedStandInstDetails = withKnown(details, {
      Category: this.CATEGORY,
      Biller: this.BILLER_NAME,
      BILLER_NICK_NAME: this.BILLER_NICK_NAME,
      InstructionType: this.SI_TYPE,
    })
    this.SI_TYPE = typeOf(this.selectedStandInstDetails)
    this.takeLists(reply)
    // A workflow may lead straight to the form of a change.
    this.setSIDetails()
    this.customFields = []
    this.customFieldValues = []
    // Ends at the first number without a label. An empty label is skipped together with its value,
    // so both lists keep the same indexes: with labels "A", "" and "B" and no fourth, index 1
    // holds "B" and the third value.
    for (let number = 1; ; number += 1) {
      const [label, value] = parameterOf(details, number)
      if (label === undefined) return
      if (!label) continue
      this.customFields.push(label)
      this.customFieldValues.push(value)
    }
  }

  /** Fills the form of a change. */
  setSIDetails(): void {
    // This is the held object itself, not a copy. `resetBillDetails` blanks its `FrequencyDDown`,
    // so the frequency can only be filled in after that call.
    const details = this.selectedStandInstDetails
    this.resetBillDetails()
    Object.assign(this, noVerdicts())
    details.FrequencyDDown = details.SI_FREQUENCY
    // Only the text "false" lets the customer name the amount. With anything else it is that of
    // the bill.
    this.editableAmountFlag = details.FETCH_REQ === 'false'
    this.autopayAmt = amountIn(details.AUTOPAY_AMT)
    if (details.InstructionType === 'Notification') {
      const isTold = details.SMS === 'true'
      this.SMSAlertNotify = isTold ? 'Yes' : 'No'
      this.isSMSRequired = String(isTold)
    } else if (details.InstructionType === 'Autopay') {
      this.accountNumber = details.ACCOUNT_NUMBER
      this.autopayStartDate = fromSlashed(details.AUTOPAY_START_DATE)
      this.autopayEndDate = fromSlashed(details.AUTOPAY_END_DATE)
      this.autopayDay = details.AUTOPAY_DAY
      this.maxBillAmt = amountIn(details.MAX_BILL_AMT)
    }
  }

  /** Offers what can be chosen instead. What isn't on offer any more is chosen anew, unless nothing is. */
  offerChange(reply: EngineReply): void {
    this.takeLists(reply)
    const { accountList, bbpsfrequencyList, bbpsAutoPayDayList, selectedStandInstDetails: details } = this
    // The number is taken over as the list writes it, so that it equals an entry's. Without a
    // match the field becomes ''.
    if (accountList.length)
      this.accountNumber =
        onlyOne(accountList, one => isSameNumber(one.accountNumber, this.accountNumber))?.accountNumber ?? ''
    if (bbpsfrequencyList.length)
      details.FrequencyDDown = codeNamed(bbpsfrequencyList, 'Value', details.FrequencyDDown)?.Value ?? ''
    // The days are compared by `Content`, since an instruction that is there holds the code of its
    // day and not the text.
    if (bbpsAutoPayDayList.length)
      this.autopayDay = codeNamed(bbpsAutoPayDayList, 'Content', this.autopayDay)?.Content ?? ''
  }

  updateStandingInstruction(change: 'delete' | 'modify'): void {
    const { root, page } = this.context
    const { CONFIRM_MSG, YES_BTN, NO_BTN } = root.appLiterals.APP.BBPS
    if (change === 'delete') {
      // Nothing is sent until the customer confirms. The reply to the deletion then goes to
      // `authoriseDeletion`.
      root.showConfirmBox(CONFIRM_MSG, YES_BTN, NO_BTN, () => {
        root.resetAuthorisation()
        root.showOverlayFlag = true
        page.setEvent('onDeleteClick|root.mobileRecharge.BbpsSI.authoriseDeletion')
      })
      return
    }
    this.minDate = root.businessDay()
    root.mobileRecharge.minDate = nowOn(this.minDate)
    page.setEvent('onModifyClick')
  }

  /** A company's user says who approves it. Without the event that sends that, the bank has deleted it by now. */
  authoriseDeletion(reply: EngineReply): void {
    const { root, page, services } = this.context
    if (!services.ActionProcessor.isOnPage('onSubmitClick')) return this.dropDeleted()
    root.mobileRecharge.authoriseIfAsked(reply, root.appLiterals.APP.BBPS.DELETE_INSTRUCTION, () =>
      page.setEvent('onSubmitClick|root.mobileRecharge.BbpsSI.dropDeleted'),
    )
  }

  /** The bank may send no list when this was the last one. */
  dropDeleted(): void {
    // Relies on `SI_ID` still being that of the deleted instruction. The row is taken out here
    // because `loadBBPSStandardTxnList` would keep the old list if none came.
    this.bbpsStandardTxnList = this.bbpsStandardTxnList.filter(one => one.InstructionId !== this.SI_ID)
  }

  /** An instruction may have run for long. */
  validateBBPSModifyDate(start: unknown, end: unknown): boolean {
    // `Infinity` lifts the usual limit of 365 days, while the order of the two days is still
    // checked. A notification has no period, so it passes.
    return !this.isAutopay || this.validateBbpsSIDate(start, end, Infinity)
  }

  formatDateToRequiredFormat(start: ChosenDate, end: ChosenDate): void {
    // `formatDate` does nothing for a notification, which would otherwise keep the dates formatted
    // for an earlier instruction.
    this.formattedAutopayStartDate = this.formattedAutopayEndDate = ''
    this.formatDate(start, end)
  }

  confirmChange(): void {
    const { autopayStartDate: start, autopayEndDate: end } = this
    if (!this.validateBBPSModifyDate(start, end)) return
    // `refuseAmounts` checks a typed amount whenever `editableAmountFlag` is set, whatever the
    // type, so notifications are kept out here.
    if (this.isAutopay && this.refuseAmounts(this.autopayAmt)) return
    this.formatDateToRequiredFormat(start, end)
    this.context.root.resetAuthorisation()
    this.context.page.setEvent('onConfirmClick')
  }
}
