import { ViewModel } from './ViewModel'

export class ChequesManagement extends ViewModel {}
