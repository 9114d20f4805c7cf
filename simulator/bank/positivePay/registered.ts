/** Cheques that customers have told the bank of before anybody brings them. */
import dayjs from 'dayjs'
import { Refusal } from '../adapter'
import type { Bank } from '../Bank'
import { presentCheque, readUnusedCheque } from '../cheques/cheques'
import type { Account } from '../customers'
import { today } from '../dates'
import type { Paise } from '../money'
import { perAccount } from '../state'

export interface RegisteredCheque {
  number: string
  /** The letters before its number, if it has any. */
  alpha: string
  /** Nobody can cash it earlier. */
  date: Date
  amount: Paise
  payee: string
}

const chequesOf = perAccount<(RegisteredCheque & { at: Date; isPresented: boolean })[]>(() => [])
export const registeredOf = (account: Account): readonly RegisteredCheque[] => chequesOf(account)

const DAYS_TO_PRESENTATION = 3

/** The leaf that a form names, when the account has one that can still be registered. */
export function readLeaf(account: Account, text?: string): string {
  const number = readUnusedCheque(account, text)
  if (registeredOf(account).some(cheque => cheque.number === number)) {
    throw new Refusal('This cheque is registered already.')
  }
  return number
}

export function registerCheque(account: Account, cheque: RegisteredCheque): void {
  chequesOf(account).push({ ...cheque, at: new Date(), isPresented: false })
}

/** Some days later the payees bring their cheques, and get what is registered. */
export function presentRegistered({ customers }: Bank): void {
  for (const account of customers.flatMap(({ accounts }) => accounts)) {
    for (const cheque of chequesOf(account)) {
      const from = cheque.date > cheque.at ? cheque.date : cheque.at
      if (cheque.isPresented || dayjs(today()).diff(dayjs(from).startOf('day'), 'day') < DAYS_TO_PRESENTATION)
        continue
      cheque.isPresented = true
      presentCheque(account, cheque.number, cheque.amount, cheque.payee)
    }
  }
}
