import { ViewModel } from './ViewModel'

export class StepupAuthenticate extends ViewModel {}
