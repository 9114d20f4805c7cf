import { ViewModel } from './ViewModel'

export class MoveMoney extends ViewModel {}
