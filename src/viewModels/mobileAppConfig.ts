import { ViewModel } from './ViewModel'

export class MobileAppConfig extends ViewModel {}
