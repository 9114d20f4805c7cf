import { useRoot } from '@/controllers/inject'
import type { MenuItem } from '@/processors/workflow'

/** How the entries of the menu look, in the side menu and on pages that list some of them. */
export function useMenuEntries() {
  const { menuItems } = useRoot().menuProfile

  return {
    inOrder: (items: readonly MenuItem[]) => [...items].sort((a, b) => a.menuSeqNumber - b.menuSeqNumber),

    /** The icon font draws an icon from its name; other classes are for a brand's own icons. */
    iconOf: (item: MenuItem) => /\bicon-(\w+)/.exec(item.Properties.imgStyle)?.[1],

    choose: menuItems.choose,
  }
}
