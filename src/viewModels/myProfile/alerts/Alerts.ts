/*
 * Joins the days, the record and the changes of an alert into one view model, created with the
 * context it is given.
 */
import { compose, subject } from '../../subjects'
import type { ViewModelContext } from '../../ViewModel'
import { AlertChange } from './AlertChange'
import { AlertDays } from './AlertDays'
import { AlertRecord } from './AlertRecord'

class ManageAlert extends compose(AlertDays, AlertRecord, AlertChange) {}

/** What the customer wants to be told of. */
export class Alerts extends subject({
  values: (context: ViewModelContext) => ({ manageAlert: new ManageAlert(context) }),
}) {}
