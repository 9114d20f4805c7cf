import type { EventEntry } from '../workflow'

/** What members are called that hold a password, a code or another proof. A postal code is none. */
const SECRET = /(pwd|password|challenge|otp|pin|cvv|answers|authvalue)$/i
const POSTAL_CODE = /addresspin$/i

/** Whether a request holds a proof of who the customer is. A bank that encrypts nothing by itself may name no sensitive field. */
export function holdsSecret({
  parameters = {},
  sensitiveFields = [],
  encryptedSensitiveFields = [],
}: EventEntry): boolean {
  const expressions = Object.values(parameters).flat()
  const isNamed = sensitiveFields.length + encryptedSensitiveFields.length > 0
  return isNamed || expressions.some(name => SECRET.test(name) && !POSTAL_CODE.test(name))
}
