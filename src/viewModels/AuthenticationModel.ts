import { ViewModel } from './ViewModel'

/** Empty here: a bank's extension can keep on it what its own way of signing in needs. */
export class AuthenticationModel extends ViewModel {}
