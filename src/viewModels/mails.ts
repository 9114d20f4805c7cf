import { ViewModel } from './ViewModel'

export class Mails extends ViewModel {}
