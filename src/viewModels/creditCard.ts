import { ViewModel } from './ViewModel'

export class CreditCard extends ViewModel {}
