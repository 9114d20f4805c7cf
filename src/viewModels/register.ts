import { ViewModel } from './ViewModel'

/** What the sign-in page needs of a registration. Its other subjects join it later. */
export class Register extends ViewModel {
  loginModel = { userId: '', password: '', otp: '' }
}
