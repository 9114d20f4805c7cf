import { firstOf, maybe, needed, read, type Read } from '@/utils/connection/blanks'
import type { EngineReply, ResponseRecord } from '@/utils/connection/messages'
import { askAbout, askBank } from './forms'
import { ViewModel } from './ViewModel'

/** An entry of the menu, as the bank names it. */
const menuEntry = { MenuId: needed(''), MenuDesc: '' }
export type FavoriteEntry = Read<typeof menuEntry>

const lists = { MasterList: [menuEntry], FavoriteList: [menuEntry] }
export type FavoriteLists = Read<typeof lists>

/** After a change the bank only says what it has done. */
const favoritesReply = { ...lists, successMessage: '' }

/** The entries of the menu that a customer keeps at hand. */
export class Favorite extends ViewModel {
  /** What may still be added. */
  masterList: FavoriteEntry[] = []
  favoriteList: FavoriteEntry[] = []
  /** The page shows what may be added. */
  addtoFavorite = false
  addFavoriteId = ''
  removeFavoriteId = ''
  /** The lists that the last change has asked for. */
  private asked: Promise<void> = Promise.resolve()

  /** @forBanks */
  get noFavorites(): boolean {
    return !this.favoriteList.length
  }

  fetchFavorite(reply?: EngineReply | ResponseRecord[]): void {
    const record = firstOf(reply, maybe(favoritesReply))
    if (record?.successMessage) this.finishChange(reply)
    else if (record) this.fetchDashboardFavorite(record)
  }

  /** Has the bank add or remove an entry. A workflow may lead back to the page, which stays as it is. */
  askToChange(eventName: 'AddFavorite' | 'removeFavorite'): void {
    const visit = () => this.context.services.PageRoute.current.visit
    void askAbout(eventName, this.context, visit, reply => this.finishChange(reply))
  }

  /** Tells what the bank has done, and asks for the lists anew: its answer to a change has none. */
  finishChange(reply?: EngineReply | ResponseRecord[]): void {
    const { root } = this.context
    const record = firstOf(reply, maybe(favoritesReply))
    if (!record) return
    root.showAlert(record.successMessage || root.appLiterals.APP.COMMON.MSG.SUCCESS)
    this.askForLists()
  }

  /** Lists that are on their way may not tell of the last change: it waits for them, and asks once more. */
  askForLists(): void {
    const isHere = this.context.services.PageRoute.stays()
    const isWanted = () => this.asked === asked && isHere()
    const asked = (this.asked = this.asked.then(async () => {
      if (!isWanted()) return
      const reply = await askBank('favoriteList', this.context)
      if (isWanted()) this.fetchFavorite(reply)
    }))
  }

  fetchDashboardFavorite(record: ResponseRecord): void {
    if (record.errorMessage) return
    const { MasterList, FavoriteList } = read(lists, record)
    this.masterList = MasterList
    this.favoriteList = FavoriteList
  }

  /** Does what the same entry of the side menu does. */
  gotoFavorite(menuId: string): void {
    const { root, page } = this.context
    const favorite = root.favoriteList.find(one => one.menuId === menuId)
    if (!favorite) return
    const { menuList, choose } = root.menuProfile.menuItems
    const entry = menuList.find(one => one.menuId === menuId)
    if (entry) choose({ ...entry, event: { ...entry.event, eventname: favorite.event } })
    else page.setGlobalEvent(favorite.event)
  }
}
