import { ViewModel } from './ViewModel'

export class Home extends ViewModel {}
