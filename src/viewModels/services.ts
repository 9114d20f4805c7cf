import { ViewModel } from './ViewModel'

export class Services extends ViewModel {}
