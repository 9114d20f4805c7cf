import dayjs from 'dayjs'
import { accountAt, firstIndex, isSameIndex, type OwnAccount } from '@/utils/accounts/ownAccounts'
import { isSameText, mayBeSameNumber } from '@/utils/accounts/spellings'
import { firstOf, maybe, type Read } from '@/utils/connection/blanks'
import type { EngineReply, ResponseRecord } from '@/utils/connection/messages'
import { tellsOfError } from '@/utils/connection/records'
import { isValidDate } from '@/utils/format/dates'
import { oneOfAlike } from '@/utils/lists/onlyOne'
import type { RequestRow } from '@/utils/messages/UIControlsService'
import type { ViewModelContext } from './ViewModel'

/** The names under which documents know that the customer comes back. */
export type BackFlag =
  | 'isBack'
  | 'isBackClick'
  | 'isBackClicked'
  | 'isQuickPayBack'
  | 'isUserNavigatingBack'
  | 'isIFSCSearchInProgress'
  | 'fromAuthPage'
export type Form = Partial<Record<BackFlag, boolean>>

/**
 * Whether the customer has come back to a page, which then keeps what it has. Asking uses the flag up, so that the next
 * visit begins anew.
 */
export function comesBack(form: Form, flag: BackFlag = 'isBack'): boolean {
  const isBack = form[flag] === true
  form[flag] = false
  return isBack
}

/**
 * What a form does with the reply that it opens with. Only one that brings what the form offers begins it anew; after a failure,
 * or where a workflow leads back with another reply, all stays as it was. So does all when the customer comes back, also where
 * lists come. Only a payment takes these: they may count anew, so `findAnew` looks there for what was chosen.
 */
export function openForm<Offer>(
  form: Form,
  offer: Offer | undefined,
  begin: (offer: Offer) => void,
  findAnew?: (offer: Offer) => void,
  flag?: BackFlag,
): void {
  const isBack = comesBack(form, flag)
  if (offer) (isBack ? findAnew : begin)?.(offer)
}

/** What a reply brings for a form to offer: nothing, where it has none of the lists to choose from. */
export function offerIn<Offer extends object>(
  records: ResponseRecord[] | undefined,
  offer: Offer,
): Read<Offer> | undefined {
  const isTold = ([name, blank]: [string, unknown]) =>
    Array.isArray(blank) && firstOf(records, { [name]: maybe(blank) })[name]
  return Object.entries(offer).some(isTold) ? firstOf(records, offer) : undefined
}

/**
 * The same for a page that only shows what the bank has told: whether it keeps that. The customer has come back to it, or
 * something has failed and a workflow leads here then.
 */
export function keepsEntries(form: { isBack: boolean }, records?: ResponseRecord[]): boolean {
  const isBack = comesBack(form)
  return isBack || !firstOf(records, maybe({}))
}

/**
 * The index of what was chosen in a list, now that the bank has told the list again: it may count anew. Its entries are told
 * apart by their members, or by how those compare. Nothing when the entry isn't there any more.
 */
export function indexAnew<
  Index extends string,
  Row extends Record<Index, string | number> & { accountNickName?: string },
>(
  index: string,
  before: readonly Row[],
  now: readonly Row[],
  indexName: Index,
  ...marks: (keyof Row | ((one: Row, other: Row) => boolean))[]
): string {
  const isAt = (row: Row) => isSameIndex(row[indexName], index)
  const chosen = before.find(isAt)
  if (!chosen) return ''
  const alike = now.filter(row =>
    marks.every(mark => (typeof mark === 'function' ? mark(row, chosen) : row[mark] === chosen[mark])),
  )
  // Two can be masked alike. Only their names tell them apart then.
  const named = alike.filter(row => isSameText(row.accountNickName ?? '', chosen.accountNickName ?? ''))
  return String(oneOfAlike(named.length ? named : alike, isAt)?.[indexName] ?? '')
}

/** Tells the entries of `indexAnew` apart by a number that the bank may spell or mask in another way. */
export const byNumber =
  <Name extends string>(name: Name) =>
  (one: Record<Name, string>, other: Record<Name, string>): boolean =>
    mayBeSameNumber(one[name], other[name])

/** The same for one of the customer's own accounts. */
export const accountAnew = (
  index: string,
  before: readonly OwnAccount[],
  now: readonly OwnAccount[],
): string => indexAnew(index, before, now, 'accountIndex', byNumber('accountNumber'))

/** The same for the account that pays, which is the first until one is chosen. */
export const payerAnew: typeof accountAnew = (index, before, now) =>
  accountAt(before, index) ? accountAnew(index, before, now) : firstIndex(now)

/**
 * The bank's answer to an event of the page, or nothing after a failure. The page stays as it is, also where its own is the
 * next one. Each question has a request id of its own, unless it `keepsRequestId`.
 */
export function askBank(
  eventName: string,
  { page, services }: ViewModelContext,
  keepsRequestId = false,
): Promise<EngineReply | undefined> {
  if (!keepsRequestId) page.genUserReqId()
  return services.ActionProcessor.setEvent(eventName, true).catch(() => undefined)
}

/**
 * Asks the bank about what the customer has just chosen, by an event of the page, which is covered meanwhile. `take`
 * gets the reply, or nothing after a refusal or another failure, of which the engine has told. An answer that comes when
 * `choice` has changed is dropped: the new one has an answer of its own.
 */
export async function askAbout(
  eventName: string,
  context: ViewModelContext,
  choice: () => unknown,
  take: (reply: EngineReply | undefined) => void,
  keepsRequestId = false,
): Promise<void> {
  const { root } = context
  const asked = choice()
  root.showOverlayFlag = true
  const reply = await askBank(eventName, context, keepsRequestId)
  if (choice() !== asked) return
  root.showOverlayFlag = false
  take(tellsOfError(reply?.responsesList?.[0]) ? undefined : reply)
}

/** Has the bank look at a request, by an event of the page, and the customer then authorise the reply, if they are still there. */
export const askToAuthorise = (
  eventName: string,
  context: ViewModelContext,
  authorise: (reply: EngineReply) => void,
): Promise<void> =>
  askAbout(
    eventName,
    context,
    () => context.services.PageRoute.current.visit,
    reply => {
      if (reply && firstOf(reply, maybe({}))) authorise(reply)
    },
  )

/**
 * Has a reply authorised in a dialog. `send` raises the event that sends the proofs. Who cancels finds the page as they
 * left it, after `forget`.
 */
export function authoriseInDialog(
  { root, page, services }: ViewModelContext,
  reply: EngineReply | undefined,
  send: () => void,
  forget?: () => void,
  title?: string,
  rows?: readonly RequestRow[],
): void {
  const cancel = () => {
    forget?.()
    page.setGlobalEvent('onLogoutClickCancel')
  }
  services.UIControlsService.showConfirmationDialog(reply, root, page, send, cancel, title, rows)
}

/**
 * Whether a period can be searched: it must not end before it begins, nor cover more than `most` days. Else the customer
 * is told why, with `reversed` or `tooLong`. An end that is left open is none to check.
 */
export function checkPeriod(
  { root }: ViewModelContext,
  from: unknown,
  to: unknown,
  most = 365,
  tooLong = root.appLiterals.APP.GENERIC_ERRORS.DATE_DIFF_GREATER_THAN_YEARS,
  reversed = root.appLiterals.APP.GENERIC_ERRORS.FROM_DATE_GREATER_TO_DATE,
): boolean {
  if (!isValidDate(from) || !isValidDate(to)) return true
  const days = dayjs(to).startOf('day').diff(dayjs(from).startOf('day'), 'day')
  if (days >= 0 && !(days > most)) return true
  root.showErrorPopup(days < 0 ? reversed : tooLong)
  return false
}

/** An empty drop-down doesn't say why it is empty. */
export function tellWithoutAccounts(
  { root }: ViewModelContext,
  accounts: readonly unknown[],
  text = root.appLiterals.APP.GENERIC_ERRORS.NO_ACOOUNTS,
): void {
  if (!accounts.length) root.showAlertReturnSamePage(text)
}
