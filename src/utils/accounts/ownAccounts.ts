import { needed, nickName, textOrNumber, type Read } from '../connection/blanks'
import { joined } from '../format/names'
import type { DropDownOption } from '../format/options'

/** One of the customer's accounts, as the bank offers it for a payment. */
export const ownAccount = {
  /** What the bank knows the account by. It is no place in a list. */
  accountIndex: needed(textOrNumber),
  accountNumber: '',
  accountNickName: nickName,
  /** Amount, a blank, currency code. */
  accountBalance: '',
}
export type OwnAccount = Read<typeof ownAccount>

type Named = Pick<OwnAccount, 'accountNumber' | 'accountNickName'>

/** How the customer knows an account: "Wages - 502007754002". Some banks have its name in the number already. */
export const withNickname = (number: string, nickname: string): string =>
  number && (number.includes(nickname) ? number : joined(' - ', nickname, number))

export const accountName = ({ accountNumber, accountNickName }: Named): string =>
  withNickname(accountNumber, accountNickName) || accountNickName

/** For a request that names an account by its number, which is then its index too. The customer reads the name. */
export const numberedAccount = (number: string, name: string, balance = ''): OwnAccount => ({
  accountIndex: number,
  accountNumber: name || number,
  accountNickName: '',
  accountBalance: balance,
})

/** For a drop-down whose model holds the number of an account, or what else the bank knows it by. */
export const accountsByNumber = <Account extends Named>(
  accounts: readonly Account[],
  valueOf = (account: Account) => account.accountNumber,
): DropDownOption<string>[] =>
  accounts.map(account => ({
    label: withNickname(account.accountNumber, account.accountNickName),
    value: valueOf(account),
  }))

/** What the customer calls the account with this number, or else the number. */
export function nameOfNumber(accounts: readonly Named[], number: string): string {
  const { accountNickName = '' } = accounts.find(({ accountNumber }) => accountNumber === number) ?? {}
  return withNickname(number, accountNickName)
}

/** Accounts that the bank masks. Those that then look alike show their whole numbers. */
export const toldApart = <
  Account extends Record<Label | Whole, string>,
  Label extends string,
  Whole extends string,
>(
  accounts: readonly Account[],
  label: Label,
  whole: Whole,
): Account[] =>
  accounts.map(account => {
    const isAlone = accounts.filter(other => other[label] === account[label]).length === 1
    return isAlone && account[label] ? account : { ...account, [label]: account[whole] }
  })

/** For a field that shows accounts which the bank masks, and sends their whole numbers. */
export const maskedAccounts = <
  Account extends Record<Label | Whole | 'accountNickName', string>,
  Label extends string,
  Whole extends string,
>(
  accounts: readonly Account[],
  label: Label,
  whole: Whole,
  balanceOf?: (account: Account) => string | undefined,
): OwnAccount[] =>
  toldApart(accounts, label, whole).map(one =>
    numberedAccount(one[whole], withNickname(one[label], one.accountNickName), balanceOf?.(one)),
  )

/** The bank gives an index now as a number, now as a text, and a drop-down as a text. Nothing equals no index. */
export const isSameIndex = (one: unknown, other: unknown): boolean =>
  String(one ?? '') !== '' && String(one) === String(other)

export const accountAt = (accounts: readonly OwnAccount[] | undefined, index: unknown) =>
  accounts?.find(account => isSameIndex(account.accountIndex, index))

/** The account that pays until the customer has chosen another. */
export const firstIndex = ([first]: readonly OwnAccount[]): string => String(first?.accountIndex ?? '')
