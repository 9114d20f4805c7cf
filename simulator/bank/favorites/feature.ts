import { readFileSync } from 'node:fs'
import { join } from 'node:path'
import configuration from '../../../public/mobileAppConfig.json'
import profile from '../../../public/navigation/menuProfileConfig.json'
import menu from '../../../public/navigation/menuUIAccessConfig.json'
import English from '../../../src/locale/English.json'
import { evaluate } from '../../../src/utils/expressions/expressions'
import type { FavoriteEntry, FavoriteLists } from '../../../src/viewModels/favorite'
import { Refusal, type Call } from '../adapter'
import type { Feature } from '../Feature'
import { perCustomer } from '../state'

const { locale } = configuration.defaultLocale
const textsFile = join(import.meta.dirname, `../../../public/locale/Literals_${locale}.json`)
const texts = JSON.parse(readFileSync(textsFile, 'utf8')) as object

/** The menu ids that somebody keeps, in the order in which they were added. */
const keptBy = perCustomer<string[]>(() => [])

const all = Object.values(menu.menuItems)
const named = profile.menuItems.flatMap(({ menuId }) => all.find(item => item.menuId === menuId) ?? [])
/** The menu entries that can be kept: all, where a bank names none. */
const entries = named.length ? named : all
type Entry = (typeof entries)[number]

/** What the customer may use of them. */
const offeredTo = ({ session: { customer } }: Call) =>
  entries.filter(({ menuAccessString: code }) => code === 'BASIC' || customer.menuOptions.includes(code))

const written = ({ menuId, menutext }: Entry): FavoriteEntry => ({
  MenuId: menuId,
  MenuDesc: String(evaluate(texts, menutext) ?? evaluate(English, menutext)),
})

function list(call: Call): FavoriteLists[] {
  const kept = keptBy(call.session.user)
  const offered = offeredTo(call).map(written)
  return [
    {
      MasterList: offered.filter(({ MenuId }) => !kept.includes(MenuId)),
      FavoriteList: kept.flatMap(id => offered.find(({ MenuId }) => MenuId === id) ?? []),
    },
  ]
}

function chosenFrom(choice: Entry[], { fields }: Call): FavoriteEntry {
  const entry = choice.find(({ menuId }) => menuId === fields.menuId)
  if (!entry) throw new Refusal('This can’t be kept among your favourites.')
  return written(entry)
}

/** Whoever asks twice, after a reply that was lost, is told the same again. */
function add(call: Call) {
  const { MenuId, MenuDesc } = chosenFrom(offeredTo(call), call)
  const kept = keptBy(call.session.user)
  if (!kept.includes(MenuId)) kept.push(MenuId)
  return [{ successMessage: `“${MenuDesc}” is now among your favourites.` }]
}

/** Removes also what the customer may no longer use: a list on screen can be older than that. */
function remove(call: Call) {
  const { MenuId, MenuDesc } = chosenFrom(entries, call)
  const kept = keptBy(call.session.user)
  if (kept.includes(MenuId)) kept.splice(kept.indexOf(MenuId), 1)
  return [{ successMessage: `“${MenuDesc}” is no longer among your favourites.` }]
}

export const favorites = {
  adapters: { FavoriteListService: list, AddFavoriteService: add, RemoveFavoriteService: remove },
  samples: bank => void keptBy(bank.customer('retail')).push('PAYEE', 'LOCATOR'),

  stubs({ ask }) {
    const { menuId } = entries.find(one => one.menuId === 'PROFILE') ?? entries[0]!
    ask('AddFavoriteService', { menuId })
    ask('RemoveFavoriteService', { menuId })
  },
} satisfies Feature
