import { ViewModel } from './ViewModel'

export class Dashboard extends ViewModel {}
