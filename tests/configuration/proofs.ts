import type { Code } from './code'
import type { Facts } from './events'
import { namesReader } from './names'

/** Go on to the next step of a registration, which takes the proof along. One belongs to a page that only shows how it would look. */
const WITHOUT_PROOF = new Set([
  'ebPwdPage',
  'onOtherChannelSkipClick',
  'onSeriesSuccessClick',
  'setEBPassword',
  'smsPwdPage',
  'ussdPinPage',
])

/** What a page does when its button is pressed, with the operation of its own that this names. */
function submits(text: string): string[] {
  const handlers = [...text.matchAll(/@(?:confirm|submit)="([^"]+)"/g)].map(([, handler]) => handler!)
  const own = handlers.filter(handler => /^\w+$/.test(handler))
  return [
    ...handlers,
    ...own.flatMap(name => new RegExp(`(?:function|const) ${name}\\b[^]*?\\n(?=\\S)`).exec(text) ?? []),
  ]
}

/** Tells whether an event takes along what the customer has typed as a proof on its page. */
export function confirmedReader(code: Code, facts: Facts): (page: string, event: string) => boolean {
  const namesFrom = namesReader(code)
  const inDialogs = new Set(Array.from(facts, ([of, { sentBy }]) => `${of.split('/')[0]}/${sentBy}`))
  return (page, event) => {
    if (inDialogs.has(`${page}/${event}`)) return true
    const { text = '' } = code.pages[page] ?? {}
    if (!text.includes('<CorStepauth') || WITHOUT_PROOF.has(event)) return false
    return submits(text).some(handler => namesFrom(handler).has(event))
  }
}
