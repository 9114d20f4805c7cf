import { TransferData } from './fundTransfer/TransferData'
import { compose } from './subjects'

/** The transfer whose kinds are tabs of one page. */
export class FundTransfer extends compose(TransferData) {}
