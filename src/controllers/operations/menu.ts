import { MENU_OPEN } from '@/utils/messages/MenuToggles'
import type { RootScope } from '../RootScope'
import type { Uses } from '../Services'

/** Opening and closing the side menu. While a request is under way the menu stays as it is. */
export function menuOperations(root: RootScope, services: Uses<'UIControlsService'>) {
  return {
    toggleLeftMenu(): void {
      root.isSidenavOpen = !root.isSidenavOpen
    },
    /** Bound to the swipe that closes the menu: acts on an open one. */
    openLeftMenu(open: boolean): void {
      if (open && !root.isBusy()) root.toggleLeftMenu()
    },
    /** Bound to the swipe that opens the menu: acts on a closed one. */
    closeLeftMenu(open: boolean): void {
      if (!open && !root.isBusy()) root.toggleLeftMenu()
    },
    /**
     * Gives the content area the class of an open menu, or takes it away, until the next page opens. No menu moves.
     * @forBanks
     */
    changeStyleforML(): void {
      root.addClassNameForMenuChange = root.addClassNameForMenuChange ? '' : MENU_OPEN
    },
    /** @forBanks */
    isToggleMenuVisible: (): boolean => services.UIControlsService.isToggleMenuVisible(),
    toggleShowMenu: (): void => services.UIControlsService.toggleShowMenu(),
    /** @forBanks */
    toggleHideMenu: (): void => services.UIControlsService.toggleHideMenu(),
    /** @forBanks */
    gotoPage: (path: string): void => services.UIControlsService.gotoPage(path),
    /** Brings the menu to where the last swipe has pulled it. @forBanks */
    toggleSwipeMenu(): void {
      const opens = root.swipeRight !== root.direction
      if (opens !== root.showMenu && !root.isBusy()) root.toggleShowMenu()
    },
    /** Brings back the menu button that a page has hidden. */
    showBurgerMenu(): void {
      root.isBurgerMenuHidden = false
    },
  }
}
