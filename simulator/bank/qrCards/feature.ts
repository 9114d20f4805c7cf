import { debitCardsOf } from '../debitCards/cards'
import type { Feature } from '../Feature'
import { linkCard, listLinkedCards } from './cards'

export const qrCards = {
  adapters: {
    QRCardsService: ({ session: { customer } }) => [listLinkedCards(customer)],
  },
  samples(bank) {
    const nisha = bank.customer('everything')
    const [household] = nisha.accounts
    linkCard(nisha, household!, debitCardsOf(nisha, household!)[0]!)
  },
} satisfies Feature
