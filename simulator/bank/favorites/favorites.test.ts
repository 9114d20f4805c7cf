// @vitest-environment node
import { expect, it } from 'vitest'
import { askAs } from '@tests/fixtures/asking'
import type { FavoriteLists } from '../../../src/viewModels/favorite'
import { Bank } from '../Bank'
import { favorites } from './feature'

it('offers what each customer may use, and keeps an entry once', () => {
  const bank = new Bank()
  const ask = askAs(bank, bank.customer('senior'), favorites.adapters)
  const askForCompany = askAs(bank, bank.customer('company'), favorites.adapters)
  const lists = (asking = ask) => {
    const [{ MasterList, FavoriteList }] = asking('FavoriteListService') as unknown as [FavoriteLists]
    return { offered: MasterList.map(one => one.MenuId), kept: FavoriteList.map(one => one.MenuId) }
  }
  expect(lists().offered).not.toContain('PENDING_APPROVALS')
  expect(lists(askForCompany).offered).toContain('PENDING_APPROVALS')
  // One entry that this customer isn't offered, one ID that matches nothing on offer, and no ID at
  // all: all three get the same refusal.
  for (const menuId of ['PENDING_APPROVALS', 'HOME', undefined]) {
    expect(() => ask('AddFavoriteService', { menuId })).toThrow('can’t be kept')
  }

  // The second PROFILE is answered like the first, but neither adds an entry nor moves the one
  // that is there.
  for (const menuId of ['PROFILE', 'PAYEE', 'PROFILE']) ask('AddFavoriteService', { menuId })
  expect(lists().kept).toEqual(['PROFILE', 'PAYEE'])
  expect(lists().offered).not.toContain('PAYEE')
  // Removing twice must not fail, nor take out PAYEE in its place.
  for (const menuId of ['PROFILE', 'PROFILE']) ask('RemoveFavoriteService', { menuId })
  expect(lists().kept).toEqual(['PAYEE'])
  expect(lists(askForCompany).kept).toEqual([])

  // Without the menu option PAYEE vanishes from both lists, though its ID is still kept. It can be
  // removed all the same, because removing looks among all entries and not just those on offer.
  bank.customer('senior').menuOptions = []
  expect(lists().kept).toEqual([])
  expect(ask('RemoveFavoriteService', { menuId: 'PAYEE' })).toMatchObject([
    { successMessage: expect.stringContaining('no longer') as string },
  ])
})
