import { firstOf } from '@/utils/connection/blanks'
import type { EngineReply, ResponseRecord } from '@/utils/connection/messages'
import { amountIn, shortestAmount } from '@/utils/format/amounts'
import type { ViewModelContext } from '../ViewModel'

const withoutBlanks = (text: string): string => text.replace(/\s/g, '').toLowerCase()

/** The hidden beginning of a number. */
const MASK = /^.*[x*]{2,}(?=\d+$)/

/** What a text says, however the bank writes amounts, hides the beginning of a number or begins its words. */
const meaningOf = (text: string): string =>
  shortestAmount(amountIn(text)) || withoutBlanks(text).replace(MASK, '')

/** Whether the end of a number, which is all that a mask leaves, is that of another. */
const endsAlike = (masked: string, other: string): boolean =>
  MASK.test(withoutBlanks(masked)) && meaningOf(other).endsWith(meaningOf(masked))

const saysTheSame = (one: string, other: string): boolean =>
  meaningOf(one) === meaningOf(other) || endsAlike(one, other) || endsAlike(other, one)

/**
 * Whether the bank speaks of something else than what the customer has opened, of which `opened` holds the members that
 * tell. What the bank leaves out tells nothing.
 */
export function isAnother(
  reply: EngineReply | ResponseRecord[] | undefined,
  opened: Record<string, string | undefined>,
): boolean {
  const told = firstOf(reply, Object.fromEntries(Object.keys(opened).map(name => [name, ''])))
  return Object.entries(opened).some(([name, known]) => {
    const text = told[name]
    return Boolean(known && text && !saysTheSame(text, known))
  })
}

/** The bank would act on something else than the customer sees: its lists may have changed. Nothing has been done yet. */
export function turnAway({ root, page }: ViewModelContext, listEvent: string): void {
  root.showErrorPopup(root.appLiterals.APP.ERROR_MESSAGE.OTHER_MEANT)
  page.setGlobalEvent(listEvent)
}
