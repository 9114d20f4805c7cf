import { subject } from '../../subjects'

/** The password by which the customer banks by SMS. */
export class SmsPasswordChange extends subject() {}
