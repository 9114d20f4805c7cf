import { ViewModel } from './ViewModel'

export class MenuProfile extends ViewModel {}
