import { ViewModel } from './ViewModel'

export class Register extends ViewModel {
  loginModel = { userId: '', password: '' }
}
