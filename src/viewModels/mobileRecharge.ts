import { ViewModel } from './ViewModel'

export class MobileRecharge extends ViewModel {}
