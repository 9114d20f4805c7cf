import { ViewModel } from './ViewModel'

export class Cheque extends ViewModel {}
