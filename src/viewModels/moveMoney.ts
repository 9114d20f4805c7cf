import { authMode, moveMoneyType, subFeature, type SubFeature } from './moveMoney/enumerations'
import { ViewModel } from './ViewModel'

export class MoveMoney extends ViewModel {
  readonly moveMoneyType = moveMoneyType
  readonly subFeature = subFeature
  readonly authMode = authMode
  currentSubFeature: SubFeature = subFeature.None
}
