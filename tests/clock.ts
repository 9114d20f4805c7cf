import type { BrowserContext } from 'playwright-core'

declare global {
  interface Window {
    passTime(milliseconds: number): void
  }
}

export const TIME_ZONE = 'Asia/Kolkata'

/** Whenever a file of tests is run, it begins on this Tuesday morning, far from midnight and from a month's end. */
const START = Date.parse('2025-03-11T10:00+05:30')

/** Keeps the machine's own time at hand: one process runs several files of tests, each with its own shift. */
type MachineDate = DateConstructor & { machineTime?(): number }

/** Lets dates begin at another time. It also runs in the browser, so it can use nothing around it. */
function shiftDates(ahead: number): void {
  const RealDate = Date.prototype.constructor as MachineDate
  const machineTime = (RealDate.machineTime ??= RealDate.now)
  RealDate.now = () => machineTime() + ahead
  globalThis.Date = new Proxy(RealDate, {
    construct: (_target, given, made) =>
      Reflect.construct(RealDate, given.length ? given : [RealDate.now()], made),
  })
}

/** Runs in the browser. Timers of a second or more wait for `passTime`: no toast goes and no limit ends by itself. */
function holdLongTimers(): void {
  const { setTimeout: start, clearTimeout: stop } = window as Window
  const held = new Map<number | undefined, { due: number; run(): void }>()
  let passed = 0

  function setTimeout(task: (...given: unknown[]) => void, delay = 0, ...given: unknown[]): number {
    if (delay < 1000) return start(task, delay, ...given)
    const id = start(() => {})
    held.set(id, { due: passed + delay, run: () => task(...given) })
    return id
  }
  function passTime(milliseconds: number): void {
    const end = passed + milliseconds
    // A timer may start the next one, which may end in the same time.
    for (;;) {
      const [next] = [...held].sort(([, one], [, other]) => one.due - other.due)
      if (!next || next[1].due > end) break
      const [id, { due, run }] = next
      held.delete(id)
      passed = due
      run()
    }
    passed = end
  }
  Object.assign(window, { setTimeout, passTime, clearTimeout: (id?: number) => held.delete(id) || stop(id) })
  AbortSignal.timeout = delay => {
    const limit = new AbortController()
    setTimeout(() => limit.abort(new DOMException('The time is over', 'TimeoutError')), delay)
    return limit.signal
  }
}

const machineTime = () => (Date as MachineDate).machineTime?.() ?? Date.now()

/** Sets the clock of the tests themselves and of their simulated bank. */
export function setOwnClock(): void {
  process.env.TZ = TIME_ZONE
  shiftDates(START - machineTime())
}

export async function setPhoneClock(phone: BrowserContext): Promise<void> {
  await phone.addInitScript(shiftDates, Date.now() - machineTime())
  await phone.addInitScript(holdLongTimers)
}
