import { ViewModel } from './ViewModel'

export class AuthenticationModel extends ViewModel {}
