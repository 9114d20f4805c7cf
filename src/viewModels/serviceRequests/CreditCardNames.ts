import { isSameIndex, withNickname } from '@/utils/accounts/ownAccounts'
import { mayBeSameNumber } from '@/utils/accounts/spellings'
import type { DropDownOption } from '@/utils/format/options'
import { oneOfAlike } from '@/utils/lists/onlyOne'
import { subject } from '../subjects'

const values = () => ({
  /** The credit card that a request is about: its number as the form has shown it, and how the customer calls it. */
  requestedCard: { number: '', nickName: '' },
})

/** Lists for requests have only the numbers of credit cards. Two can be masked alike: their nick names tell them apart. */
export class CreditCardNames extends subject({ values }) {
  /** The sign-in has told the nick name. Only where two numbers look alike does the index tell whose it is. */
  creditCardName({ label, value }: DropDownOption): string {
    return withNickname(String(label), this.nickNameOf(value, label))
  }

  /** Keeps the name of the chosen card for the pages that follow. */
  requestCard(card: DropDownOption | undefined): void {
    this.requestedCard = card
      ? { number: String(card.label), nickName: this.nickNameOf(card.value, card.label) }
      : values().requestedCard
  }

  /** Takes the number as the bank has repeated it, if it has. */
  requestedCardName(number: string | undefined): string {
    return withNickname(number || this.requestedCard.number, this.requestedCard.nickName)
  }

  private nickNameOf(index: unknown, number: string | number): string {
    const { ccList = [] } = this.context.root.fields.customerInfo ?? {}
    const alike = ccList.filter(one => mayBeSameNumber(one.creditCardNo, number))
    const card = oneOfAlike(alike, one => isSameIndex(one.index, index))
    return card?.accountNickName || card?.accountType || ''
  }
}
