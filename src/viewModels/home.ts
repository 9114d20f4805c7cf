import { ViewModel } from './ViewModel'

/** The events by which the sign-in page signs in. The `Locator` joins it later. */
export class Home extends ViewModel {
  /** Whether the app answers requests from its development stubs. */
  get mode(): boolean {
    return this.context.root.isStubbedVersion
  }

  getLoginEventForAppMode(): string {
    return this.mode ? 'onStubLoginClick' : 'onLoginClick'
  }

  getLoginEventForAppModeOnLoginLoad(): string {
    return this.mode ? 'onStubLoginLoad' : 'onLoginLoad'
  }
}
