import { firstOf, type Read } from '@/utils/connection/blanks'
import type { EngineReply } from '@/utils/connection/messages'
import { askAbout } from '../forms'
import { subject } from '../subjects'
import type { ViewModelContext } from '../ViewModel'
import { cardLimit, highestLimits } from './cardReplies'
import { CardRequest } from './CardRequest'

class ChangeDCLimit extends CardRequest {
  /** What the limit is for: cash, shops, online or contactless payments. */
  limitType: 'ATM' | 'POS' | 'ECM' | 'CCL' | '' = ''
  /** The card is proven, and the customer can enter a limit. */
  limitEditFlag = false
  standardLimit = ''
  newUserLimit = ''
  debitCardBinArray: Read<typeof highestLimits>['debitCardMaxLimitsList'] = []

  get title(): string {
    const texts = this.context.root.appLiterals.APP.SERVICES.DEBIT_CARD
    return {
      ATM: texts.UPDATE_ATM_LIMIT,
      POS: texts.UPDATE_POS_LIMIT,
      ECM: texts.UPDATE_ECOMM_LIMIT,
      CCL: texts.UPDATE_CONTACTLESS_LIMIT,
      '': '',
    }[this.limitType]
  }

  override forgetProof(): void {
    super.forgetProof()
    this.limitEditFlag = false
    this.standardLimit = this.newUserLimit = ''
  }

  override emptyCard(): void {
    super.emptyCard()
    this.forgetProof()
  }

  /** Has the bank check the card, and asks for its standard limit. */
  async continueClick(): Promise<void> {
    this.standardLimit = this.newUserLimit = ''
    const card = () => this.selectedCard
    await askAbout('onContinueClick', this.context, card, reply => reply && this.onContinueSuccess(reply))
  }

  onContinueSuccess(reply: EngineReply): void {
    const { standardValue } = firstOf(reply, cardLimit)
    if (this.context.root.refuseWithout(standardValue)) return
    const [, standardLimit = ''] = standardValue.split('|')
    Object.assign(this, { limitEditFlag: true, standardLimit, newUserLimit: '' })
  }

  parseSuccessResp(reply: EngineReply): void {
    this.responseText = firstOf(reply, { message: '' }).message || this.responseText
  }

  parseBinListResp(reply: EngineReply): void {
    this.debitCardBinArray = firstOf(reply, highestLimits).debitCardMaxLimitsList
  }
}

const values = (context: ViewModelContext) => ({ changeDCLimit: new ChangeDCLimit(context) })

/** How much a debit card can be used for on one day. */
export class CardLimits extends subject({ values }) {}
