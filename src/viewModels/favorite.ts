import { ViewModel } from './ViewModel'

export class Favorite extends ViewModel {}
