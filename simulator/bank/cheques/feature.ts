import type { Feature } from '../Feature'
import { presentCheque, stopCheque } from './cheques'

export const cheques = {
  adapters: {},
  accessCodes: ['CHEQUES'],
  /** A leaf of each kind. The first was paid. */
  samples(bank) {
    const account = bank.customer('retail').accounts[0]!
    presentCheque(account, '000418', account.balance + 1n, 'Kairali Tractors')
    stopCheque(account, '000419')
  },
} satisfies Feature
