import { usePage, useRoot, useServices } from '@/controllers/inject'
import type { MenuItem } from '@/processors/workflow'
import { whyNotLoaded } from '@/utils/documents/whyNotLoaded'

/** How the entries of the menu look and what they do, in the side menu and on pages that list some of them. */
export function useMenuEntries() {
  const root = useRoot()
  const page = usePage()
  const { FeatureLoader } = useServices()
  const { menuItems } = root.menuProfile

  function follow(item: MenuItem): void {
    menuItems.getClickProperties(item)
    page.setGlobalEvent(item.event.eventname, item.event.timeout)
  }

  return {
    inOrder: (items: readonly MenuItem[]) => [...items].sort((a, b) => a.menuSeqNumber - b.menuSeqNumber),

    /** The icon font draws an icon from its name; other classes are for a brand's own icons. */
    iconOf: (item: MenuItem) => /\bicon-(\w+)/.exec(item.Properties.imgStyle)?.[1],

    choose(item: MenuItem): void {
      // A bank's own entry may call an operation of any feature.
      if (FeatureLoader.mayBring(item.Properties.extraAction ?? '')) {
        FeatureLoader.loadAll().then(
          () => follow(item),
          (failure: unknown) => root.showAlertReturnSamePage(whyNotLoaded(failure, root.appLiterals)),
        )
      } else follow(item)
    },
  }
}
