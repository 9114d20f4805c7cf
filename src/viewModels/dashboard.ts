/*
 * Joins nine parts into one Dashboard object, so that pages and other features reach accounts,
 * profiles, menu options and push messages through a single instance and its shared context.
 */
import { AccountPages } from './dashboard/AccountPages'
import { CardOverview } from './dashboard/CardOverview'
import { MenuOptions } from './dashboard/MenuOptions'
import { Origins } from './dashboard/Origins'
import { Profiles } from './dashboard/Profiles'
import { PushActions } from './dashboard/PushActions'
import { Session } from './dashboard/Session'
import { Timeline } from './dashboard/Timeline'
import { TransactionSearch } from './dashboard/TransactionSearch'
import { compose } from './subjects'
import type { ViewModelContext } from './ViewModel'

/** Who is signed in, their accounts, and the push messages that reach them. */
export class Dashboard extends compose(
  PushActions,
  MenuOptions,
  Profiles,
  Session,
  AccountPages,
  TransactionSearch,
  CardOverview,
  Timeline,
  Origins,
) {
  constructor(context: ViewModelContext) {
    super(context)
    // Needs the composed parts, so it can only follow super.
    this.initUnreadNotificationsCount()
  }
}
