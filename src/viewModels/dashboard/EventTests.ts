/*
 * Sets up one account for test requests and stores a balance and a nickname for each of two
 * operations. Each update method writes one field of its own, so a reply that went to the wrong
 * operation shows up in the wrong place.
 */
import { firstOf, nickName } from '@/utils/connection/blanks'
import type { EngineReply } from '@/utils/connection/messages'
import { subject } from '../subjects'

/**
 * Serves both as the starting values and for clearing, so the two can't drift apart.
 */
const noResults = () => ({ Balance1: '', NickName1: '', Balance2: '', NickName2: '' })

const values = () => ({
  ...noResults(),
  /** The account that the tests ask about. */
  mainAccountType: '',
  accountIndex: '',
  accountType: '',
})

const balanceIn = (reply: EngineReply) => firstOf(reply, { accountLedgerBalance: '' }).accountLedgerBalance
const nickNameIn = (reply: EngineReply) => firstOf(reply, { NickName: nickName }).NickName

/** With these a developer sees which reply reaches which operation when several events are raised together. */
export class EventTests extends subject({ values }) {
  setParamsForParallelcall(): void {
    Object.assign(this, { mainAccountType: 'OPR', accountIndex: '0', accountType: 'SBA' })
  }

  updateBalance1(reply: EngineReply): void {
    this.Balance1 = balanceIn(reply)
  }
  updateNickName1(reply: EngineReply): void {
    this.NickName1 = nickNameIn(reply)
  }
  updateBalance2(reply: EngineReply): void {
    this.Balance2 = balanceIn(reply)
  }
  updateNickName2(reply: EngineReply): void {
    this.NickName2 = nickNameIn(reply)
  }

  clearResults(): void {
    // The account set by setParamsForParallelcall stays, so the events can be raised again.
    Object.assign(this, noResults())
  }
}
