import type { MenuItem } from '@/processors/workflow'
import { filterMultiple } from '@/utils/lists/filterMultiple'

/** The entries that belong below each other in one place, in their order. */
export const entriesOf = (
  items: readonly MenuItem[],
  parentMenuId: string,
  menuAccessibility: string | string[] = 'LGN',
): MenuItem[] =>
  [...filterMultiple(items, { menuAccessibility, parentMenuId })].sort(
    (a, b) => a.menuSeqNumber - b.menuSeqNumber,
  )

/** The icon font draws an icon from its name; other classes are for a brand's own icons. */
export const iconOf = (item: MenuItem) => /\bicon-(\w+)/.exec(item.Properties.imgStyle)?.[1]
