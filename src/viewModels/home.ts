import { ViewModel } from './ViewModel'

export class Home extends ViewModel {
  getLoginEventForAppMode(): string {
    return this.context.root.isStubbedVersion ? 'onStubLoginClick' : 'onLoginClick'
  }

  getLoginEventForAppModeOnLoginLoad(): string {
    return this.context.root.isStubbedVersion ? 'onStubLoginLoad' : 'onLoginLoad'
  }
}
