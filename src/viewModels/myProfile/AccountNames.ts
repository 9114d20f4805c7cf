import { subject } from '../subjects'
import type { ViewModelContext } from '../ViewModel'
import { UpdateNickname } from './updateNickname'
import { UpdatePrimaryAccount } from './updatePrimaryAccount'

const values = (context: ViewModelContext) => ({
  /** The index of the account that is to come first. */
  primaryAcc: '' as number | 'NONE' | '',
  /** An account is chosen to come first. */
  checkPrimary: true,
  /** The customer comes back to the choice of the account that comes first. */
  isBack: false,
  /** For a bank's own workflow: the customer has left that choice. */
  isClose: false,
  updatePrimaryAccount: new UpdatePrimaryAccount(context),
  updateNickname: new UpdateNickname(context),
  updateFlag: 'init',
})

/** What the customer calls their accounts, and which of them comes first. */
export class AccountNames extends subject({ values }) {}
