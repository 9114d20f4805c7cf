/*
 * Wires the linking of debit cards for QR payments into the bank: a list of linked cards, a path
 * of steps that links one and a shorter path that unlinks one. Both paths ask first and change the
 * links only when their submit adapter is authorised, so the kinds passed to authorises must stay
 * the same strings as those in the requests of links.ts.
 */
import { authorises } from '../authorisation'
import { debitCardsOf } from '../debitCards/cards'
import type { Feature } from '../Feature'
import { CARD_PIN } from '../identity/cards'
import { indexOf, masked } from '../ledger'
import { linkCard, listLinkedCards } from './cards'
import { askToLink, askToUnlink, offerAccounts, offerCards } from './links'

export const qrCards = {
  adapters: {
    QRCardsService: ({ session: { customer } }) => [listLinkedCards(customer)],
    QRLinkAccountsService: offerAccounts,
    QRLinkableCardsService: offerCards,
    QRLinkPreviewService: askToLink,
    QRLinkSubmitService: authorises('linkQrCard'),
    QRUnlinkPreviewService: askToUnlink,
    QRUnlinkSubmitService: authorises('unlinkQrCard'),
  },
  accessCodes: ['SCANBILL'],
  optionalMembers: ['cardType', 'mobileNumber'],
  samples(bank) {
    const nisha = bank.customer('everything')
    const [household] = nisha.accounts
    linkCard(nisha, household!, debitCardsOf(nisha, household!)[0]!)
  },
  stubs({ customer, ask }) {
    const account = customer.accounts[0]!
    const [card] = debitCardsOf(customer, account)
    const { number, expiryMonth, expiryYear } = card!
    const accountIndex = indexOf(customer, account)
    // Asking for the accounts begins the journey that the link preview continues, so this call has
    // to come before that one.
    ask('QRLinkAccountsService')
    ask('QRLinkableCardsService', { accountIndex })
    const proof = { expiryMonth, expiryYear, cardPin: CARD_PIN }
    ask('QRLinkPreviewService', { accountIndex, cardNumber: masked(number), ...proof })
    ask('QRCardsService')
    // Needs a card that is linked beforehand, since the link preview above only asks and links
    // nothing.
    ask('QRUnlinkPreviewService', { cardIndex: 0 })
  },
} satisfies Feature
