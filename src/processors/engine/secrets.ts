import type { EventEntry } from '../workflow'

/** What members are called that hold a password, a code or another proof. */
const SECRET = /(pwd|password|challenge|otp|pin|cvv|answers|auth\w*val(ue)?)$/i
/** A postal code, and whether the PIN is forgotten. */
const NO_SECRET = /(address|forgot_)pin$/i

export const isSecret = (expression: string) => SECRET.test(expression) && !NO_SECRET.test(expression)

/** Whether a request holds a proof of who the customer is. A bank that encrypts nothing by itself may name no sensitive field. */
export function holdsSecret({
  parameters = {},
  sensitiveFields = [],
  encryptedSensitiveFields = [],
}: EventEntry): boolean {
  const expressions = Object.values(parameters).flat()
  const isNamed = sensitiveFields.length + encryptedSensitiveFields.length > 0
  return isNamed || expressions.some(isSecret)
}
