import type { RootScope } from '@/controllers/RootScope'
import type { Uses } from '@/controllers/Services'

/** The class of the content area beside an open menu, for a brand's style sheet. It is the same in both directions. */
export const MENU_OPEN = 'openMenuNav'

export type Menus = Pick<RootScope, 'showMenu' | 'showProfileMenu' | 'addClassNameForMenuChange'>

/** The side menu and the profile slider, as the message service offers them. */
export abstract class MenuToggles {
  protected abstract readonly root: Menus
  protected abstract readonly services: Uses<'ActionProcessor'>

  /** @forBanks */
  init(): void {
    this.root.showMenu ??= false
  }

  isToggleMenuVisible(): boolean {
    return this.root.showMenu
  }
  toggleShowMenu(): void {
    this.setMenu('showMenu', !this.root.showMenu)
  }
  toggleHideMenu(): void {
    this.setMenu('showMenu', false)
  }
  gotoPage(path: string): void {
    this.toggleHideMenu()
    this.services.ActionProcessor.gotoPage(path)
  }

  /** @forBanks */
  isToggleProfileMenuVisible(): boolean {
    return this.root.showProfileMenu
  }
  /** @forBanks */
  toggleShowProfileMenu(): void {
    this.setMenu('showProfileMenu', !this.root.showProfileMenu)
  }
  toggleHideProfileMenu(): void {
    this.setMenu('showProfileMenu', false)
  }
  /** @forBanks */
  gotoProfilePage(path: string): void {
    this.toggleHideProfileMenu()
    this.services.ActionProcessor.gotoPage(path)
  }

  private setMenu(menu: 'showMenu' | 'showProfileMenu', isOpen: boolean): void {
    this.root[menu] = isOpen
    this.root.addClassNameForMenuChange = isOpen ? MENU_OPEN : ''
  }
}
