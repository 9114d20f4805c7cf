import { ViewModel } from './ViewModel'

export class AppActivation extends ViewModel {}
