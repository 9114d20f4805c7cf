import { ViewModel } from './ViewModel'

export class PendingApproval extends ViewModel {}
