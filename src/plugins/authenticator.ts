import { inTime } from '@/utils/connection/inTime'
import { read, type Read } from '@/utils/connection/blanks'
import { boundUser } from './boundUser'
import { readAnswer, vAzor, type RecordOrText } from './native'

/** The customer waits for the phone. After so many milliseconds it counts as failed. */
const LIMIT = 20_000

interface Request {
  userID: string
  userMPIN?: string
  clientID?: string
  userOTP?: string
  seed?: string
  oldPin?: string
  newPin?: string
}

/**
 * Asks the phone's authenticator, and reads the answer into its blank. Gives nothing when there is none, and is rejected
 * when the authenticator fails.
 */
export async function askAuthenticator<Blank>(
  action: 'userExist' | 'active' | 'change' | 'deleteUser',
  request: Request,
  blank: Blank,
): Promise<Read<Blank> | undefined> {
  const userID = action === 'active' ? request.userID : boundUser(request.userID)
  const answer = new Promise<unknown>((resolve, reject) =>
    vAzor(resolve, reject, action, [{ ...request, userID }]),
  )
  const record = readAnswer((await inTime(answer, LIMIT)) as RecordOrText<object>)
  return record && Object.keys(record).length ? read(blank, record) : undefined
}
