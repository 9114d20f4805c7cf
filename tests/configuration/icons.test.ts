// @vitest-environment node
import { readFileSync } from 'node:fs'
import { expect, it } from 'vitest'
import { ICON_FONT, readIcons, usedIcons } from '../../build/icons'

// A name without a character stands in the list that fails, so the failure itself tells which
// icons to add.
it('the icon font has every icon that pages and the menu name: "npm run icons" adds new ones', async () => {
  const { characterOf } = await readIcons(readFileSync(ICON_FONT))
  const names = usedIcons()
  // With no names at all the next check would pass and prove nothing.
  expect(names).toContain('home')
  expect(names.filter(name => !characterOf(name))).toEqual([])
  // A lookup that answered for every name would hide missing icons above.
  expect(characterOf('no_such_icon')).toBeUndefined()
})
