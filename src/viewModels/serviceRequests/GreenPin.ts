import { toldApart } from '@/utils/accounts/ownAccounts'
import type { EngineReply } from '@/utils/connection/messages'
import { firstOf } from '@/utils/connection/blanks'
import { subject } from '../subjects'
import { greenPinAccounts, type GreenPinAccounts } from './cardPinReplies'
import { offeredName, RequestFields } from './RequestFields'

const noCard = () => ({
  generatePinCardNo1: '',
  generatePinCardNo2: '',
  generatePinCardNo3: '',
  generatePinCardNo4: '',
  /** All sixteen digits, as they are sent. */
  generatePinCardNumber: '',
  generatePinExpiryMonth: '',
  generatePinExpiryYear: '',
  /** The one-time password. */
  ATMOTP: '',
})

const noPin = () => ({ enterNewPin: '', confirmNewPin: '' })

const values = () => ({
  generatePinAccountList: [] as NonNullable<GreenPinAccounts['account']>,
  generatePinSelectedAccount: '',
  ...noCard(),
  ...noPin(),
})

/** A new PIN for a debit card, for whoever has the card and the phone at hand. The bank calls it the green PIN. */
export class GreenPin extends subject({ values, uses: [RequestFields] }) {
  enterGreenPin(reply: EngineReply): void {
    this.initGeneratePinPage(reply)
    this.leaveWithoutAccounts(this.generatePinAccountList, 'onServiceReqCloseClick')
  }

  /** Takes the accounts. The one that was chosen stays, if it is still there. */
  initGeneratePinPage(reply: EngineReply): void {
    const { account } = firstOf(reply, greenPinAccounts)
    if (!account) return
    this.generatePinAccountList = toldApart(account, 'accountNumberMasked', 'accountNumber')
    const isThere = account.some(one => one.accountNumber === this.generatePinSelectedAccount)
    if (!isThere) this.generatePinSelectedAccount = ''
  }

  /** The chosen account as the customer reads it. */
  get generatePinAccountName(): string {
    return offeredName(this.generatePinAccountList, this.generatePinSelectedAccount)
  }

  /** The customer has left the form and what follows it. */
  forgetGreenPin(): void {
    Object.assign(this, values())
  }

  resetGeneratePinData(): void {
    Object.assign(this, noCard())
  }

  clearNewPin(): void {
    Object.assign(this, noPin())
  }

  combineCardForGeneratePin(): void {
    const { generatePinCardNo1, generatePinCardNo2, generatePinCardNo3, generatePinCardNo4 } = this
    this.generatePinCardNumber = `${generatePinCardNo1}${generatePinCardNo2}${generatePinCardNo3}${generatePinCardNo4}`
  }
}
