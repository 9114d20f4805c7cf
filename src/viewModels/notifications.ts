import { ViewModel } from './ViewModel'

export class Notifications extends ViewModel {}
