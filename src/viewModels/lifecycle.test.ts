/*
 * Checks how long view models live and what they hold at each stage. The first two tests start a
 * whole context and compare the root before and after a new journey or a sign-out. The last one
 * drives a ViewModelMaker by hand, adding a view model, then its subjects, then making everything
 * again.
 */
import { computed } from 'vue'
import { expect, it } from 'vitest'
import { viewModels } from '@/controllers/extensions'
import { createContext } from '@/createContext'
import type { Feature } from '@/navigation/Feature'
import { features } from '@/navigation/features'
import start from '@/navigation/start'
import { startedContext } from '@tests/fixtures/context'
import { ViewModelMaker } from './lifecycle'
import { subject } from './subjects'
import { ViewModel } from './ViewModel'

it('makes a journey anew, and keeps what lives for the whole run', async () => {
  const { root } = await startedContext()
  const before = Object.entries(root).filter(([, held]) => held instanceof ViewModel)
  root.reinitialiseViewModel()
  // Identity tells the two kinds apart: a view model that was made anew is another object under
  // the same name.
  const kept = before.filter(([name, held]) => Reflect.get(root, name) === held).map(([name]) => name)
  const loaded = await Promise.all(Object.values(features).map(async load => (await load()).default))
  const brought = [start, ...loaded].flatMap(({ ofRun, ofJourney }: Feature) =>
    Object.keys({ ...ofRun, ...ofJourney }),
  )
  expect(before.map(([name]) => name).sort()).toEqual(brought.sort())
  expect(kept.sort().join(' ')).toBe(
    'appActivation dashboard jsonStore menuProfile mobileAppConfig myProfile pendingApproval scanQRCode utils',
  )
  // Neither of the two is among the kept names, so the new moveMoney has to point to the new payee
  // and not to the one it replaced.
  expect(root.moveMoney.payeeObj).toBe(root.payee)
})

it('has forgotten the customer after a sign-out', async () => {
  const { root } = await startedContext()
  // The context is left out because it leads back to the root, and JSON.stringify throws on a
  // cycle.
  const inMemory = () =>
    JSON.stringify(root, (name, value: unknown) => (name === 'context' ? undefined : value))
  root.isUserLoggedIn = true
  Object.assign(root.fields, { corvaneUserPassword: 'secret', custid: 'secret' })
  Object.assign(root.stepupAuthentication, { response: { sessKey: 'secret' }, SMS_OTP: { smsOTP: 'secret' } })
  root.forcePasswordModel = { customer: 'secret' }
  root.prevRequest = { adapter: 'PayService', procedure: 'processRequest', parameters: ['secret'] }
  root.dashboard.customerName = 'secret'
  root.appActivation.userMPIN = 'secret'
  root.myProfile.userProfilePic = 'secret'
  root.register.loginModel.password = 'secret'
  root.pendingApproval.reason = 'secret'
  // Eleven secrets split the text into twelve parts. This proves that each of them is visible to
  // the search, without which its absence after the sign-out would mean nothing.
  expect(inMemory().split('secret')).toHaveLength(12)

  root.isUserLoggedIn = false
  expect(inMemory()).not.toContain('secret')
})

it('holds the start values of a bank’s class from the first, also under names that a later feature brings', () => {
  class Rent extends subject({ values: () => ({ fee: 10, months: 1 }) }) {
    total = () => this.fee * this.months
  }
  const context = createContext()
  const maker = new ViewModelMaker(context)
  // The extension is registered before any feature brings the name; the cast gets a name past the
  // type that it does not know.
  viewModels.extend(
    'lockers' as 'payee',
    Product =>
      class extends Product {
        fee = 7
      },
  )
  maker.add({ ofRun: { lockers: class extends ViewModel {} }, pages: {} })
  // The instance exists by now with its fee of 7. Rent's start value of 10 must not overwrite it,
  // so the total is 7 * 1.
  maker.add({ subjects: { lockers: [Rent] }, pages: {} })

  const lockers = () => Reflect.get(context.root, 'lockers') as unknown as Rent
  const shown = computed(() => lockers().total())
  expect(shown.value).toBe(7)
  lockers().fee = 8
  expect(shown.value).toBe(8)
  // A new instance starts from its class again, so the 8 set above is gone.
  maker.makeAll()
  expect(lockers().total()).toBe(7)
})
