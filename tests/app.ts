import dayjs from 'dayjs'
import type { Browser } from 'playwright-core'
import { afterAll, afterEach, beforeAll, beforeEach, expect, inject, vi } from 'vitest'
import { MPIN } from '../simulator/activations'
import { approveAll } from '../simulator/bank/approvals/waiting'
import type { Entry } from '../simulator/bank/ledger'
import { amountText } from '../simulator/bank/money'
import { workOffRequests } from '../simulator/bank/requests/requests'
import { MOBILEFIRST } from '../simulator/mobilefirst/MobileFirstServer'
import { startServer, type BuildKind, type Simulator } from '../simulator/server'
import type { ResponseRecord, ServerReply } from '../src/utils/connection/messages'
import { PAUSED } from '../src/mobilefirstbuild/pushStatus'
import { launchChromium } from './chromium'
import { untilFormatsAreRead } from './inside'
import { page, takePhone } from './phone'
import { declineFinger } from './words'

/** A Wednesday to come: no holiday moves it. */
export const DAY = dayjs().add(1, 'week').day(3).format('DD-MM-YYYY')

interface Kind {
  host?: string
  phone?: 'android' | 'ios'
  buildKind?: BuildKind
  speaksOtherwise?: boolean
}

/** What `KIND` can name: journeys are then played on this, where they don't ask for anything else themselves. */
const KINDS: Record<string, Kind> = {
  browser: {},
  mobileFirst: { host: MOBILEFIRST },
  mpinOnAndroid: { phone: 'android', buildKind: 'MPIN' },
  mpinOnIphone: { phone: 'ios', buildKind: 'MPIN' },
  otherBank: { speaksOtherwise: true },
}
const kind = KINDS[process.env.KIND ?? 'browser']!

/** What only some banks tell the customer: nothing is expected of the one that speaks otherwise. */
export const ifTold = <Told extends object | string>(told: Told) =>
  kind.speaksOtherwise ? ((typeof told === 'string' ? '' : {}) as Partial<Told>) : told

/** The amount of a transfer that is to be confirmed: "INR 75.00". Another bank writes the currency in its own way. */
export const asTold = (money: string) =>
  kind.speaksOtherwise ? (expect.stringContaining(money.split(' ')[1]!) as string) : money

/** One browser for all files of journeys that a process runs. It ends with the process. */
let browser: Browser | undefined

/** An account in a list, whose nickname only some banks tell. */
export const namedIfTold = (number: string, nickname: string) => `${ifTold(`${nickname} - `)}${number}`

/** What the journeys of one file use: the built app, a simulated bank of their own, and a phone for each journey. */
export function useApp(buildKind = kind.buildKind, folder?: string) {
  let simulator: Simulator
  let earlierEntries: Set<Entry>
  const phones = () => browser?.contexts() ?? []

  beforeAll(async () => {
    simulator = await startServer({ port: 0, buildKind, speaksOtherwise: kind.speaksOtherwise, folder })
    if (!browser?.isConnected()) browser = await launchChromium(inject('chromium'))
  })
  beforeEach(() => {
    const accounts = simulator.bank.customers.flatMap(customer => customer.accounts)
    earlierEntries = new Set(accounts.flatMap(account => account.entries))
    // Or MobileFirst's question about push messages would lie over the first page.
    for (const { userId } of simulator.bank.customers)
      simulator.mobileFirst.gateway.subscriptions.setStatus(userId, PAUSED)
  })
  afterEach(async ({ task }) => {
    vi.restoreAllMocks()
    const failure = task.result?.errors?.[0]
    if (failure && phones().length) failure.message += `\n\nOn the phone:\n${await describeScreen()}`
    for (const phone of phones()) await phone.close()
  })
  afterAll(() => simulator?.close())

  const app = {
    get url() {
      return simulator.url
    },
    get bank() {
      return simulator.bank
    },
    get mobileFirst() {
      return simulator.mobileFirst
    },

    /** A phone on which nobody has signed in yet. */
    takePhone: (language?: string) => takePhone(browser!, { language }),

    /** A phone that shows another time than the bank's, as on a journey. */
    takePhoneIn: (timeZone: string) => takePhone(browser!, { timeZone }),

    /** A phone as customers have it, which takes its time: see `hurry` in `phone.ts`. */
    takeUnhurriedPhone: () => takePhone(browser!, { isUnhurried: true }),

    /** Opens the app on the phone in hand, else on a new one. The address is such as `?phone=ios` or `/mobilefirst/`. */
    async open(address = ''): Promise<void> {
      if (!phones().length) await app.takePhone()
      const url = new URL(address, simulator.url + (kind.host ?? ''))
      if (kind.phone && !url.searchParams.has('phone')) url.searchParams.set('phone', kind.phone)
      // The simulator makes some pages and scripts when they are first asked for: a busy machine takes its time.
      await page.goto(url.href, { timeout: 0 })
    },

    /** Opens the app where nobody has signed in, in any language, and signs in as one of the sample customers. */
    async signIn(userId = 'retail', address = ''): Promise<void> {
      await app.open(address)
      await page.locator('#agree').click()
      await untilFormatsAreRead()
      await page.locator('[id="fields.corvaneUserCorporateId"]').fill(userId)
      const secret = buildKind === 'MPIN' ? MPIN : app.customer(userId).password
      await page.locator('[id="fields.corvaneUserPassword"]').fill(secret)
      await page.locator('#signIn').click()
      await page.locator('#signIn').waitFor({ state: 'detached' })
      if (kind.phone === 'ios' && !address.includes('phone=')) await declineFinger()
    },

    /** Until the journey ends the bank's replies arrive as `edit` leaves their records. */
    editReplies(edit: (records: ResponseRecord[]) => void): void {
      const { bank } = simulator
      const serve = bank.serve.bind(bank)
      vi.spyOn(bank, 'serve').mockImplementation((...request) => {
        const reply = JSON.parse(JSON.stringify(serve(...request))) as ServerReply
        edit(reply.responsesList ?? [])
        return reply
      })
    },

    customer: (userId = 'retail') => simulator.bank.customer(userId),

    /** The company's approvers do what they can do in the app, each on a phone of their own. */
    approveAll: () => approveAll(simulator.bank),

    /** Officers do what has been asked for, as on the next morning. On the phone it is still today. */
    letOfficersAct(): void {
      vi.useFakeTimers({ toFake: ['Date'], now: dayjs().add(1, 'day').toDate() })
      workOffRequests(simulator.bank)
      vi.useRealTimers()
    },

    /** The balance of the account with this nickname or number, and what was booked on it since the journey began. */
    books(name: string, userId = 'retail') {
      const account = app.customer(userId).accounts.find(one => [one.nickname, one.number].includes(name))
      if (!account) throw new Error(`"${userId}" has no account "${name}".`)
      const entries = account.entries.filter(entry => !earlierEntries.has(entry))
      return {
        balance: amountText(account.balance),
        booked: entries.map(({ amount, remarks }) => `${amountText(amount)} ${remarks}`),
      }
    },
  }
  return app
}

/** Every text, field and button, as a screen reader would tell them. */
const describeScreen = () =>
  page
    .locator('body')
    .ariaSnapshot()
    .catch(() => 'nothing that can be read')
