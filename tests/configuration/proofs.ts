import { isConfirmation, type Code } from './code'
import { targetsOf, type ConfiguredEvent } from './events'
import { facts } from './facts'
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

/** Most banks make and delete a customer's own addresses for UPI without one. */
const RARELY_PROVEN = new Set(['onCreateVPAContinueClick', 'onDeleteVPAButtonClick'])

/** Send the proofs that a dialog asks for as soon as the page has opened. */
const FROM_DIALOG = [
  'UPIUserDeRegistrationPage/onUPIUserDeRegConfirmClick',
  'UPIUserRegConfirmPage/onUPIUserRegConfirmClick',
]

/** Whether an event leads on to a page that asks for a proof. */
export const isPreview = (event: ConfiguredEvent, code: Code): boolean =>
  targetsOf(event).some(
    ({ pageName = '' }) =>
      pageName !== event.page &&
      (isConfirmation(code, pageName) || code.pages[pageName]?.text.includes('<CodeEntry')),
  )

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
export function confirmedReader(code: Code): (event: ConfiguredEvent) => boolean {
  const namesFrom = namesReader(code)
  const sent = Array.from(facts, ([of, { sentBy }]) => `${of.split('/')[0]}/${sentBy}`)
  const inDialogs = new Set([...sent, ...FROM_DIALOG])
  return event => {
    const { page } = event
    const { eventName } = event.entry
    // Where the next page asks for the proof, the dialog needs none.
    if (inDialogs.has(`${page}/${eventName}`)) return !isPreview(event, code)
    if (!isConfirmation(code, page) || WITHOUT_PROOF.has(eventName) || RARELY_PROVEN.has(eventName))
      return false
    return submits(code.pages[page]!.text).some(handler => namesFrom(handler).has(eventName))
  }
}
