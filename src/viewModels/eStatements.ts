import { ViewModel } from './ViewModel'

export class EStatements extends ViewModel {}
