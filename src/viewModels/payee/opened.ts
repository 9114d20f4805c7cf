import { isSameAmount, isSameNumber, isSameText } from '@/utils/accounts/spellings'
import { firstOf } from '@/utils/connection/blanks'
import type { EngineReply, ResponseRecord } from '@/utils/connection/messages'
import type { ViewModelContext } from '../ViewModel'

/** Members that banks write in many ways. */
const SPELLED: Record<string, typeof isSameText | undefined> = {
  amount: isSameAmount,
  cardNumber: isSameNumber,
  accountNo: isSameNumber,
  beneficaryAccountNo: isSameNumber,
  billerConsumerCode: isSameNumber,
}

/** Members that name somebody themselves, whatever their account and nick name look like by now. */
const IDENTIFIERS = ['beneficiaryId', 'bnfid']

/**
 * Whether the bank speaks of something else than what the customer has opened, of which `opened` holds the members that
 * tell. What the bank leaves out tells nothing.
 */
export function isAnother(
  reply: EngineReply | ResponseRecord[] | undefined,
  opened: Record<string, string | undefined>,
): boolean {
  const told = firstOf(reply, Object.fromEntries(Object.keys(opened).map(name => [name, ''])))
  const known = Object.entries(opened).filter(([name, text]) => text && told[name])
  const decisive = known.filter(([name]) => IDENTIFIERS.includes(name))
  return (decisive.length ? decisive : known).some(
    ([name, text = '']) => !(SPELLED[name] ?? isSameText)(told[name] ?? '', text),
  )
}

/** The bank would act on something else than the customer sees: its lists may have changed. Nothing has been done yet. */
export function turnAway({ root, page }: ViewModelContext, listEvent: string): void {
  root.showErrorPopup(root.appLiterals.APP.ERROR_MESSAGE.OTHER_MEANT)
  page.setGlobalEvent(listEvent)
}
