/*
 * Collects the `moveMoney` fields that the pages' models write to, fills each with a marker, and
 * checks that no way to begin a payment leaves the marker behind.
 */
import { expect, it } from 'vitest'
import type { RootScope } from '@/controllers/RootScope'
import { startedContext } from '@tests/fixtures/context'
import { moveMoneyType } from './enumerations'

const pages = import.meta.glob<string>(['/src/components/shapes/*.vue', '/src/navigation/**/*.vue'], {
  query: '?raw',
  import: 'default',
  eager: true,
})
/**
 * A page that picks the owner at run time is matched by its literal `${of}`, which is then filled
 * in as `common`.
 */
const MODEL = /model="`?moveMoney\.(common|transfers|billPayment|\$\{of\})\.(\w+)/g

/** What any field of a payment writes to. The search for past payments has its own way to begin. */
const entered = Object.values(pages)
  .flatMap(page => [...page.matchAll(MODEL)])
  .map(([, owner, name]) => [owner === '${of}' ? 'common' : owner, name] as ['common', 'remarks'])
  .filter(([, name]) => !/search/i.test(name))

it.each<[string, (moveMoney: RootScope['moveMoney']) => void]>([
  ['a new transfer', moveMoney => moveMoney.beginNewTransfer()],
  ['a payment', moveMoney => moveMoney.beginPayment(moveMoneyType.BeneficiaryTransfer)],
  ['a transfer to somebody new', moveMoney => moveMoney.beginAdhocTransfer()],
  ['a quick payment', moveMoney => moveMoney.beginQuickPay([{}])],
  ['the home page of transfers', moveMoney => moveMoney.initMoveMoneyLandingPage({})],
])('%s begins with nothing that was entered before', async (_, begin) => {
  const { moveMoney } = (await startedContext()).root
  // Without this, a pattern that matches nothing would leave an empty list, and the test would
  // pass unchecked.
  expect(entered.length).toBeGreaterThan(20)
  for (const [owner, name] of entered) moveMoney[owner][name] = 'left over'
  begin(moveMoney)
  // As JSON, a marker nested in a list or object is found too; an undefined field gives no string,
  // hence the `?.`.
  const left = entered.filter(([owner, name]) =>
    JSON.stringify(moveMoney[owner][name])?.includes('left over'),
  )
  expect(left).toEqual([])
})
