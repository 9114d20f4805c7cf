import { ViewModel } from './ViewModel'

export class CorpInit extends ViewModel {}
