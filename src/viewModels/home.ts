import { ViewModel } from './ViewModel'

/** The events by which the sign-in page signs in. The `Locator` joins it later. */
export class Home extends ViewModel {
  /** Whether the app answers requests from its development stubs. */
  get mode(): boolean {
    return this.context.root.isStubbedVersion
  }

  /** The side menu of somebody who has not signed in. Its entries come after the first page. */
  makeMenu(): void {
    const { root, services } = this.context
    services.FeatureLoader.whenLoaded('common', () => root.menuProfile.menuItems.processInit(root.menuList))
  }

  getLoginEventForAppMode(): string {
    return this.mode ? 'onStubLoginClick' : 'onLoginClick'
  }

  getLoginEventForAppModeOnLoginLoad(): string {
    return this.mode ? 'onStubLoginLoad' : 'onLoginLoad'
  }
}
