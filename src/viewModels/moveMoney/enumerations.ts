/** Where the money goes. `SFT` is between the customer's own accounts, adhoc is to somebody who is not registered. */
export const moveMoneyType = {
  BeneficiaryTransfer: 0,
  SFT: 1,
  AdhocTransfer: 2,
  BillPayment: 3,
  PendingBillPayment: 4,
  AdhocBillPayment: 5,
  None: -1,
} as const

/** Where the customer came from. */
export const subFeature = { MoveMoney: 0, Payee: 1, None: -1 } as const

/** The proof that the bank asks for. */
export const authMode = { OTP: 0, TransactionPassword: 1, None: -1 } as const

type Member<Enumeration> = Enumeration[keyof Enumeration]
export type MoveMoneyType = Member<typeof moveMoneyType>
export type SubFeature = Member<typeof subFeature>
export type AuthMode = Member<typeof authMode>

/** What a reply's `auth` asks for. */
export function authModeOf(auth: unknown): AuthMode {
  if (auth === 'SMS OTP') return authMode.OTP
  return auth === 'Transaction Password' ? authMode.TransactionPassword : authMode.None
}
