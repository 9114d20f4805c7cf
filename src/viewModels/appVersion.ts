import { ViewModel } from './ViewModel'

export class AppVersion extends ViewModel {}
