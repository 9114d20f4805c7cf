/*
 * Joins the separate parts of a transfer into one view model whose parts work on the same
 * instance, and adds a way to forget the last payee.
 */
import { compose } from '../subjects'
import { nobodyToTell } from './entries'
import { AdhocPayee, noAdhocPayee } from './transfers/AdhocPayee'
import { BillEvents } from './transfers/BillEvents'
import { Confirmation } from './transfers/Confirmation'
import { Ends, nobodyChosen } from './transfers/Ends'
import { Networks } from './transfers/Networks'
import { Notices } from './transfers/Notices'
import { Scheduling } from './transfers/Scheduling'
import { Sending } from './transfers/Sending'
import { SetUp } from './transfers/SetUp'
import { UnderWay } from './transfers/UnderWay'

/** A transfer from its form, through the customer's authorisation, to its result. */
export class Transfers extends compose(
  UnderWay,
  Ends,
  AdhocPayee,
  Networks,
  Notices,
  Scheduling,
  SetUp,
  Sending,
  Confirmation,
  BillEvents,
) {
  /**
   * nobodyChosen and noAdhocPayee build new lists on each call, so none is shared with an earlier
   * transfer. accountTypeList belongs to common and is emptied separately.
   */
  clearTransfersData(): void {
    Object.assign(this, nobodyChosen(), noAdhocPayee(), nobodyToTell())
    this.common.accountTypeList = []
  }
}
