import type { RootScope } from '../RootScope'

/** Opening and closing the side menu. While a request is under way the menu stays as it is. */
export function menuOperations(root: RootScope) {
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
    /** Brings back the menu button that a page has hidden. */
    showBurgerMenu(): void {
      root.isBurgerMenuHidden = false
    },
  }
}
