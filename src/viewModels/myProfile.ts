import { ViewModel } from './ViewModel'

export class MyProfile extends ViewModel {}
