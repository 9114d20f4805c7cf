import { maybe, needed, nickName, type Read } from '@/utils/connection/blanks'

/** What a customer wants done with the bills of a biller: to be told of them, or to have them paid. */
export type InstructionType = 'Notification' | 'Autopay'

const instructionRow = {
  InstructionId: '',
  Category: '',
  Biller: '',
  Biller_nickname: nickName,
  InstructionType: '',
  Txn_Date: '',
}
export const instructionList = { BBPS_SI_LIST_ARRAY: maybe([instructionRow]) }
export type InstructionList = Read<typeof instructionList>
export type InstructionRow = Read<typeof instructionRow>

/**
 * All about one instruction. What the biller knows the customer by follows as `CUST_PARM1`, `CUST_PARM1_VAL` and so on.
 * Dates are written "31/5/2025".
 */
export const instruction = {
  Category: '',
  Biller: '',
  BILLER_NICK_NAME: nickName,
  InstructionType: '',
  /** "true" when the customer is told by SMS. */
  SMS: '',
  SI_FREQUENCY: '',
  ACCOUNT_NUMBER: '',
  AUTOPAY_START_DATE: '',
  AUTOPAY_END_DATE: '',
  /** The code of a day in the list of days. */
  AUTOPAY_DAY: '',
  AUTOPAY_AMT: '',
  MAX_BILL_AMT: '',
  /** "true" when the biller is asked for the amount, "false" when it is always the same. */
  FETCH_REQ: '',
  /** The frequency that is chosen in a form. */
  FrequencyDDown: '',
}
export type Instruction = Read<typeof instruction>

/** An account that can pay. Requests name it by its number. */
const payingAccount = { accountNumber: needed(''), accountNickName: nickName, accountBalance: '' }
export type PayingAccount = Read<typeof payingAccount>
export const payingAccounts = { account: maybe([payingAccount]) }
export type PayingAccounts = Read<typeof payingAccounts>
