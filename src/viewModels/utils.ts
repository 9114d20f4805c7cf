import { ViewModel } from './ViewModel'

export class Utils extends ViewModel {}
