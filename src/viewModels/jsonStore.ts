import { ViewModel } from './ViewModel'

export class JsonStore extends ViewModel {}
