import type { ResponseRecord } from '../../src/utils/connection/messages'
import { isRecord } from '../../src/utils/connection/records'

/** What a bank sends where the app reads a `Value`: it may leave out any member. */
export type Sent<Value> = Value extends (infer Row)[]
  ? Sent<Row>[]
  : Value extends object
    ? { [Name in keyof Value]?: Sent<Value[Name]> }
    : Value

/** Members without which a customer can still do everything. */
const OPTIONAL = new Set(
  `otherAppParameters Separator Symbol subAccountTypeDesc depositAccountsList accountStatus mmidFlag mmidGenerated
  billersList billerList rejectedbillList impsBeneficiaryList beneficaryBankName beneficaryAccountCurrency
  notificationDetailsList beneficiaryNotificationList fromDate toDate txnStatus transferStatusMessage`.split(
    /\s+/,
  ),
)

function leaveOut(value: unknown): unknown {
  if (Array.isArray(value)) return value.map(leaveOut)
  if (!isRecord(value)) return value
  const kept = Object.entries(value).filter(([name, member]) => member !== '' && !OPTIONAL.has(name))
  return Object.fromEntries(kept.map(([name, member]) => [name, leaveOut(member)]))
}

/** The records as a bank of few words sends them: without those members, and without empty texts. */
export const sparsely = (records: ResponseRecord[]) => leaveOut(records) as ResponseRecord[]
