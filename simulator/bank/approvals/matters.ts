import type { Account } from '../customers'
import type { Paise } from '../money'

/** A name with its number. Who is known by the number alone has it once. */
export const withNumber = (name: string, number: string) => (name === number ? name : `${name} - ${number}`)

/** What an approver is told of a request that waits. `title` names it in the list. */
export type Matter = { title: string } & (
  | {
      /** Between accounts of this bank, or any other payment. */
      type: 'XFR' | 'PMT'
      /** Whose money it becomes. */
      to: string
      from: Account
      amount: Paise
      /** When it isn't paid at once: the next day, and how often. */
      due?: Date
      payments?: string
      /** A scheduled payment that is not to be made any more. */
      isStop?: boolean
    }
  | {
      /** A biller, or a payee. */
      type: 'BIL' | 'CPT'
      change: 'Add' | 'Change' | 'Delete'
      name: string
      nickName: string
      /** The account, or what the biller knows the company by. */
      number: string
      /** Of a biller who is paid without being asked. */
      autoPay?: { mode: string; limit?: Paise; account: string }
    }
  | {
      /** Any other service. Its rows are shown as they stand here. */
      type: 'SR'
      rows?: Record<string, string>
    }
)

/** What an approver is told of money that moves. */
export type PaymentMatter = Extract<Matter, { amount: Paise }>
