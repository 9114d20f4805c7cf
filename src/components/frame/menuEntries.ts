import type { MenuItem } from '@/processors/workflow'

export const inOrder = (items: readonly MenuItem[]): MenuItem[] =>
  [...items].sort((a, b) => a.menuSeqNumber - b.menuSeqNumber)

/** The icon font draws an icon from its name; other classes are for a brand's own icons. */
export const iconOf = (item: MenuItem) => /\bicon-(\w+)/.exec(item.Properties.imgStyle)?.[1]
