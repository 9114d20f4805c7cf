/*
 * Checks how the favourites take their lists, ask for them again after a change, and pass a chosen
 * entry on. The bank's answers and the page's global events are mocked, so the tests see what is
 * asked and raised without anything being carried out.
 */
import { expect, it, vi } from 'vitest'
import { startedContext } from '@tests/fixtures/context'

const entry = (MenuId: string) => ({ MenuId, MenuDesc: MenuId })

async function start() {
  const { root, page, services } = await startedContext(['favorites'])
  root.menuProfile.menuItems.processInit(root.menuList)
  const ask = vi.spyOn(services.ActionProcessor, 'setEvent').mockResolvedValue(undefined)
  vi.spyOn(page, 'setGlobalEvent').mockReturnValue()
  root.favorite.fetchFavorite([{ MasterList: [entry('PROFILE')], FavoriteList: [entry('PAYEE')] }])
  return { root, page, ask, favorite: root.favorite }
}

it('takes the lists, and asks for them anew only after a change', async () => {
  const { root, ask, favorite } = await start()
  const lists = () => [favorite.masterList, favorite.favoriteList].map(list => list.map(one => one.MenuId))
  expect(lists()).toEqual([['PROFILE'], ['PAYEE']])

  // A refusal is no change: the lists stay, and nothing is asked.
  favorite.fetchFavorite([{ errorMessage: 'Closed' }])
  favorite.fetchDashboardFavorite({ errorMessage: 'Closed' })
  expect(ask).not.toHaveBeenCalled()

  favorite.fetchFavorite({ responsesList: [{ successMessage: 'Added' }] })
  expect(root.dialogBox?.message).toBe('Added')
  // The question waits behind a promise, hence the polling. The mock answers with undefined, which
  // leaves the lists alone.
  await expect.poll(() => ask.mock.calls).toEqual([['favoriteList', true]])
  expect(lists()).toEqual([['PROFILE'], ['PAYEE']])

  // An entry without its MenuId is dropped, and a missing MasterList is read as empty.
  favorite.fetchDashboardFavorite({ FavoriteList: [entry('PROFILE'), { MenuDesc: 'Nameless' }] })
  expect(lists()).toEqual([[], ['PROFILE']])
})

it('does what the same entry of the menu does, and nothing for an entry that the app doesn’t know', async () => {
  const { root, page, favorite } = await start()
  // The cleared search text shows that the menu's own choose has run, not just the event.
  root.fields.locationSearchText = 'Palakkad'
  favorite.gotoFavorite('LOCATOR')
  expect(root.fields.locationSearchText).toBe('')
  expect(page.setGlobalEvent).toHaveBeenLastCalledWith('onLocatorClick', undefined)

  root.favoriteList = [{ menuId: 'OF_A_BANK', event: 'onMoveMoneyClick' }]
  favorite.gotoFavorite('OF_A_BANK')
  expect(page.setGlobalEvent).toHaveBeenLastCalledWith('onMoveMoneyClick')
  // The new list no longer has LOCATOR, so the count stays at two.
  favorite.gotoFavorite('LOCATOR')
  expect(page.setGlobalEvent).toHaveBeenCalledTimes(2)
})
