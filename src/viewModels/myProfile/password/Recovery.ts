import { subject } from '../../subjects'

/** New passwords for a customer who has forgotten the old ones. */
export class Recovery extends subject() {}
