import { ViewModel } from './ViewModel'

export class ContactUs extends ViewModel {}
