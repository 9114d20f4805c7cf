/*
 * Runs the side menu against a stub context whose root holds only the few objects that menu
 * entries and action strings reach. The first tests follow entries from the configured list
 * through the access codes to the names shown. The others hand action strings to
 * getClickProperties and look at the result and at the counter in mails.
 */
import { describe, expect, it } from 'vitest'
import type { MenuItem } from '@/processors/workflow'
import { readActions } from '@/utils/expressions/actions'
import { MenuProfile } from './menuProfile'
import type { ViewModelContext } from './ViewModel'

const entry = (menuId: string, menuAccessString: string | number, extraAction?: unknown) =>
  ({
    menuId,
    menuAccessString,
    menutext: `MENU.${menuId}`,
    Properties: { imgName: 'icon', imgStyle: 'icon-home', menuStyle: '', menuTextStyle: '', extraAction },
  }) as MenuItem

const configured = [entry('home', 'BASIC'), entry('cards', 12), entry('loans', 'LOAN')]

function make() {
  const root = {
    appLiterals: { MENU: { home: 'Home' } },
    dashboard: { menuOptionList: null as string[] | null },
    mails: {
      opened: 0,
      // Returns the new total, so a result tells both that the call ran and with which count.
      open(count = 1) {
        return (this.opened += count)
      },
    },
  }
  const { menuItems } = new MenuProfile({ root } as unknown as ViewModelContext)
  const allowed = () => menuItems.menuUserAccessList.map(item => item.menuId)
  return { root, menuItems, allowed }
}

describe('the side menu', () => {
  it('lists what each customer may use, in the configured order', () => {
    const { root, menuItems, allowed } = make()
    menuItems.processInit(configured)
    // With menuOptionList still null the access check is skipped, so not even BASIC entries are
    // listed.
    expect(allowed()).toEqual([])

    root.dashboard.menuOptionList = ['LOAN', '12']
    menuItems.processInit(configured)
    // The numeric code 12 is turned into a string before it is compared, so it matches '12'.
    expect(allowed()).toEqual(['home', 'cards', 'loans'])

    root.dashboard.menuOptionList = []
    // A record works like a list, in the order of its keys. An empty code list, unlike null, does
    // run the check and leaves BASIC entries.
    menuItems.processInit({ first: configured[1]!, second: configured[0]! })
    expect(allowed()).toEqual(['home'])
    expect(menuItems.menuList.map(item => item.menuId)).toEqual(['cards', 'home'])
  })

  it('names its entries', () => {
    const { menuItems } = make()
    expect(configured.map(menuItems.getMenuName)).toEqual(['Home', undefined, undefined])
    expect(menuItems.getImgProperty(configured[0]!)).toBe('icon icon-home')
  })

  it.each([
    ['mails.open()', 1],
    ['mails.open', 1],
    ['mails.open(3)', 3],
    ['mails.opened', 0],
    ['mails.open(2); mails.open( mails.opened ) ;', 4],
    ['mails.opened = 7; mails.open()', 8],
    ['mails.opened=+2;mails.last = mails.opened', 2],
    [`mails.last = "a; b = 'c'"; mails["last"]`, "a; b = 'c'"],
    ['mails.last = true', true],
    ['nothing.last = 1; mails.open()', 1],
    ['mails.open(); alert(1)', undefined],
    [undefined, undefined],
    [['mails.open()', 'mails.open()'], undefined],
  ])('carries out the extra action %s', (action, outcome) => {
    // Statements run in order and the last one gives the result: open(2) makes opened 2, then
    // open(mails.opened) adds 2 and returns 4.
    expect(make().menuItems.getClickProperties(entry('x', 'BASIC', action))).toBe(outcome)
  })

  it.each([
    'mails.open() + 1',
    'mails.open(); mails.last == 1',
    'mails.open(); mails.open() = 1',
    'mails.open(); mails.last =',
    'mails.open() mails.open()',
    'mails.open(); mails.__proto__.polluted = 1',
  ])('does nothing by halves: %s', action => {
    // Each string starts with a valid call, so a counter still at 0 shows that one unreadable part
    // keeps the whole string from running.
    const { root, menuItems } = make()
    menuItems.getClickProperties(entry('x', 'BASIC', action))
    expect(root.mails.opened).toBe(0)
    expect(readActions(action)).toBeUndefined()
  })
})
