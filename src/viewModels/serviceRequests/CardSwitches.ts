import { firstOf, maybe, read } from '@/utils/connection/blanks'
import type { EngineReply, ResponseRecord } from '@/utils/connection/messages'
import { openForm } from '../forms'
import { subject } from '../subjects'
import type { ViewModelContext } from '../ViewModel'
import { cardUse, type CardUse } from './cardReplies'
import { CardRequest } from './CardRequest'

/** Where a card works, and the bank's flag for each. */
const FLAGS = {
  domAtm: 'atmDomFlag',
  domPos: 'posDomFlag',
  domEcm: 'eCommDomFlag',
  domCcl: 'contactLessDomFlag',
  intAtm: 'atmIntFlag',
  intPos: 'posIntFlag',
  intEcm: 'eCommIntFlag',
  intCcl: 'contactLessIntFlag',
} as const
type Flag = keyof typeof FLAGS
type Switch = `${Flag}Status`

const entries = Object.entries(FLAGS)
const flagsIn = (use: CardUse) =>
  Object.fromEntries(entries.map(([name, flag]) => [name, use[flag]])) as Record<Flag, string>
const switchesIn = (use: CardUse) =>
  Object.fromEntries(entries.map(([name, flag]) => [`${name}Status`, use[flag] === 'Y'])) as Record<
    Switch,
    boolean
  >

/** What a reply tells of a card. One without any flag doesn't say that the card is off everywhere. */
function useIn(records?: ResponseRecord[]): CardUse | undefined {
  const isTold = Object.entries(firstOf(records, {})).some(([name, flag]) => name in cardUse && flag !== null)
  return isTold ? firstOf(records, cardUse) : undefined
}

/** The switches as the customer wants them. */
class EnableDisableDC extends CardRequest {
  domAtmStatus = false
  domPosStatus = false
  domEcmStatus = false
  domCclStatus = false
  intAtmStatus = false
  intPosStatus = false
  intEcmStatus = false
  intCclStatus = false
  /** The customer comes back to the switches, which then stay as they were chosen. */
  isBack = false
  /** The bank has told where the card works. Until then nothing can be changed. */
  isKnown = false

  /** Has the bank tell where the card works: what was chosen for another one must not be sent for it. */
  continueClick(): void {
    this.isBack = this.isKnown = false
    this.context.page.setEvent('onContinueClick')
  }

  override emptyCard(): void {
    super.emptyCard()
    this.parseCardDetails({})
  }

  parseCardDetails(reply: EngineReply): void {
    Object.assign(this, switchesIn(firstOf(reply, cardUse)))
  }

  parseSuccessResp(reply: EngineReply): void {
    this.responseText = firstOf(reply, { MESSAGE: '' }).MESSAGE
  }
}

/** The card as it is at the bank. Pages need no more of it than the switches: the rest is for other banks'. */
const statusOf = (use: CardUse) => ({
  ...flagsIn(use),
  ...switchesIn(use),
  cardType: use.cardType,
  isInterNat: use.IsInternational,
  isContactLess: use.IsContactLess,
})

const values = (context: ViewModelContext) => ({
  ...statusOf(read(cardUse, undefined)),
  enableDisableDC: new EnableDisableDC(context),
})

/** Where a debit card works: as it is at the bank, and as the customer wants it. */
export class CardSwitches extends subject({ values }) {
  /** Shows the card as it is at the bank. Who comes back finds what was chosen. */
  openSwitches(reply: EngineReply): void {
    const { enableDisableDC: model } = this
    openForm(model, useIn(reply.responsesList), () => {
      this.parseDCStatus(reply.responsesList)
      model.parseCardDetails(reply)
      model.isKnown = true
    })
  }

  parseDCStatus(records?: ResponseRecord[]): void {
    const use = firstOf(records, maybe(cardUse))
    if (use) Object.assign(this, statusOf(use))
  }

  /** The switches that the card has, at home and abroad. */
  cardSwitches(): { place: string; switches: { name: Switch; text: string }[] }[] {
    const texts = this.context.root.appLiterals.APP.SERVICES.ENABLE_DISABLE_DC
    const at = (place: 'dom' | 'int') => [
      { name: `${place}AtmStatus` as const, text: texts.ENB_ATM_TXN },
      { name: `${place}PosStatus` as const, text: texts.ENB_POS_TXN },
      { name: `${place}EcmStatus` as const, text: texts.ENB_ECM_TXN },
      ...(this.isContactLess === 'N'
        ? []
        : [{ name: `${place}CclStatus` as const, text: texts.ENB_CCL_TXN }]),
    ]
    const atHome = { place: texts.ENB_DOM_TXN, switches: at('dom') }
    if (this.cardType === 'DOM') return [atHome]
    return [atHome, { place: texts.ENB_INT_TXN, switches: at('int') }]
  }

  /** What the customer has turned on or off. */
  changedSwitches(): ReturnType<CardSwitches['cardSwitches']> {
    return this.cardSwitches()
      .map(({ place, switches }) => ({
        place,
        switches: switches.filter(({ name }) => this[name] !== this.enableDisableDC[name]),
      }))
      .filter(({ switches }) => switches.length)
  }
}
