import { expect, it } from 'vitest'
import English from './English.json?raw'

// `npx vitest run src/locale -u` copies it there.
it('is also the document that this bank gives its customers, in whose place another puts its own', async () => {
  await expect(English).toMatchFileSnapshot('../../public/locale/Literals_en.json')
})
