import { markRaw } from 'vue'
import type { MenuItem, MenuItems } from '@/processors/workflow'
import { carryOut, readActions } from '@/utils/expressions/actions'
import { evaluate } from '@/utils/expressions/expressions'
import { ViewModel } from './ViewModel'

/** The entries of the side menu, and of the screens that list services in the same way. */
export class MenuProfile extends ViewModel {
  /** True asks for the lists to be made anew when the side menu opens next. */
  menulistnotInitialized?: boolean
  pageheadingName = ''

  menuItems = {
    /** Every configured entry that this phone has a use for. */
    menuList: [] as MenuItem[],
    /** The entries as they were configured: a list, or a record by key. */
    menuKeyList: [] as MenuItems,
    /** What the customer who is signed in may use. */
    menuUserAccessList: [] as MenuItem[],

    processInit: (configured: MenuItems): void => {
      this.menuItems.menuKeyList = configured
      const isOfUse = ({ Properties: { shownIf } }: MenuItem) =>
        !shownIf || carryOut(this.context.root, shownIf)
      this.menuItems.menuList = markRaw(Object.values(configured).filter(isOfUse))
      this.menuItems.getMenuDisplayStatusafterlogin()
      this.menulistnotInitialized = false
    },

    getMenuDisplayStatusafterlogin: (): void => {
      const { menuOptionList } = this.context.root.dashboard
      if (menuOptionList) this.menuItems.checkAccessforUser(this.menuItems.menuList, menuOptionList)
    },

    checkAccessforUser: (configured: readonly MenuItem[], accessCodes: readonly string[]): void => {
      const isAllowed = (code: string) => code === 'BASIC' || accessCodes.includes(code)
      this.menuItems.menuUserAccessList = markRaw(
        configured.filter(item => isAllowed(String(item.menuAccessString))),
      )
    },

    getMenuName: (item: MenuItem): string | undefined =>
      evaluate(this.context.root, `appLiterals.${item.menutext}`) as string | undefined,

    getImgProperty: ({ Properties }: MenuItem): string => `${Properties.imgName} ${Properties.imgStyle}`,

    /** Carries out the extra action of an entry, or several of them. */
    getClickProperties: ({ Properties: { extraAction } }: MenuItem): unknown =>
      extraAction && carryOut(this.context.root, extraAction),

    /** A tap on an entry, wherever it is listed. */
    choose: (item: MenuItem): void => {
      const { ActionProcessor, FeatureLoader } = this.context.services
      const follow = () => this.follow(item)
      const actions = readActions(item.Properties.extraAction) ?? []
      const names = actions.flatMap(({ target = '', value }) => [target, value])
      // A bank's own entry may name what any feature brings.
      if (names.some(name => FeatureLoader.mayBring(name)))
        ActionProcessor.waitFor(FeatureLoader.loadAll(), follow)
      else follow()
    },
  }

  private follow(item: MenuItem): void {
    const { page, services } = this.context
    const { eventname, timeout } = item.event
    this.menuItems.getClickProperties(item)
    // The side menu is on every page. An entry that a page lists may name an event that only this page has.
    if (item.parentMenuId !== 'ROOT' && services.ActionProcessor.isOnPage(eventname)) page.setEvent(eventname)
    else page.setGlobalEvent(eventname, timeout)
  }

  override forget(): void {
    this.pageheadingName = ''
    this.menuItems.menuUserAccessList = []
  }
}
