import { firstOf, maybe, type Read } from '@/utils/connection/blanks'
import type { ResponseRecord } from '@/utils/connection/messages'
import { askAbout } from '../forms'
import { subject } from '../subjects'
import { CardBlocking } from './CardBlocking'
import { CodeLink } from './CodeLink'

/** What the chosen account holds, and how much of it can be drawn today, in the bank's words. */
const drawable = { availBalDesc: '', availLimitDesc: '' }
export type Drawable = Read<typeof drawable>

const LEAST = 1000
const MOST = 10_000
/** What machines give. */
const STEP = 100
const PIN_LENGTH = 4

const noBalance = () => ({ limitFlag: false, availCardlessBal: '', availCardlessLimit: '' })

const values = () => ({
  cardlessAmount: '',
  /** The PIN of the account's card. */
  cardlessTPIN: '',
  /** The account whose balance was asked for. */
  selectedAccNum: '',
  ...noBalance(),
})

/** Cash from a machine for who has no card at hand. Its account is chosen from those of `hotlistDCModel`. */
export class CardlessCash extends subject({ values, uses: [CardBlocking, CodeLink] }) {
  /** Opens the form, always empty. An only account is chosen already. */
  enterCardlessCash(records?: ResponseRecord[]): void {
    this.enterCardBlocking(records)
    this.resetCardlessWithDetails()
    this.hotlistDCModel.chooseOnlyAccount()
    const { accountNumber } = this.hotlistDCModel
    if (accountNumber) void this.getCardlessAvailBal(accountNumber)
  }

  resetCardlessWithDetails(): void {
    this.hotlistDCModel.accountNumber = ''
    Object.assign(this, values())
  }

  /** Without an answer the customer can go on: the bank looks again. */
  async getCardlessAvailBal(accountNumber: string): Promise<void> {
    Object.assign(this, noBalance(), { selectedAccNum: accountNumber })
    await askAbout(
      'onFetchBalForSelectedAcc',
      this.context,
      () => this.selectedAccNum,
      reply => {
        const found = firstOf(reply, maybe(drawable))
        if (!found) return
        this.limitFlag = true
        this.availCardlessBal = found.availBalDesc
        this.availCardlessLimit = found.availLimitDesc
      },
    )
  }

  /** Whether a machine would refuse this amount. */
  invalidCardlessAmount(amount: string): boolean {
    return !(Number(amount) >= LEAST && Number(amount) <= MOST)
  }

  invalidCardlessAmountMultiple(amount: string): boolean {
    return Number(amount) % STEP !== 0
  }

  /** Whether the amount as it is now is out of range. @forBanks */
  get invalidCardlessAmountFlag(): boolean {
    return this.cardlessAmount !== '' && this.invalidCardlessAmount(this.cardlessAmount)
  }
  /** @forBanks */
  get invalidCardlessAmountMultipleFlag(): boolean {
    return this.invalidCardlessAmountMultiple(this.cardlessAmount)
  }
  /** @forBanks */
  get minLenghtTPINFlag(): boolean {
    return this.minLengthTPINCheck(this.cardlessTPIN)
  }

  minLengthTPINCheck(pin: string): boolean {
    return pin.length !== PIN_LENGTH
  }
}
