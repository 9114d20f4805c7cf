import { Confirmation } from './mobileRecharge/Confirmation'
import { compose } from './subjects'

/** Recharges, and bills over the bill-payment network. Each kind adds a subject of its own, from its own feature. */
export class MobileRecharge extends compose(Confirmation) {}
