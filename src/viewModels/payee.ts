import { ViewModel } from './ViewModel'

export class Payee extends ViewModel {}
