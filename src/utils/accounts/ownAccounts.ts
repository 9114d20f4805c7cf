/** One of the customer's accounts, as the bank offers it for a payment. */
export interface OwnAccount {
  /** What the bank knows the account by. It is no place in a list. */
  accountIndex: string | number
  accountNumber: string
  accountNickName: string
  /** Amount, a blank, currency code. */
  accountBalance: string
}

/** The bank gives an index now as a number, now as a text, and a drop-down as a text. Nothing equals no index. */
export const isSameIndex = (one: unknown, other: unknown): boolean =>
  String(one ?? '') !== '' && String(one) === String(other)

export const accountAt = (accounts: readonly OwnAccount[] | undefined, index: unknown) =>
  accounts?.find(account => isSameIndex(account.accountIndex, index))
