import type { EngineReply } from '@/utils/connection/messages'
import { tellsOfError } from '@/utils/connection/records'
import type { RootScope } from '../RootScope'

/** How often the seconds may run before a journey has to begin anew. */
export const MOST_NEW_CODES = 3

/** Opens or closes the link that asks for another one-time password. */
type Link = (isOpen: boolean) => void

/**
 * The rest between two one-time passwords. There is one for the whole app, and `timerDisplay` counts its seconds: where
 * another begins, the one before is over, and its link is open again.
 */
export function newCodeOperations(root: RootScope) {
  let endRest = () => {}

  return {
    restCodeLink(seconds: number, link: Link, whenOver = () => {}): void {
      endRest()
      root.timerDisplay = seconds
      if (!(seconds > 0)) return link(true)
      link(false)
      let timer: ReturnType<typeof setTimeout>
      const count = () => {
        timer = setTimeout(() => {
          if (root.timerDisplay! > 1) {
            root.timerDisplay! -= 1
            return count()
          }
          endRest()
          whenOver()
        }, 1000)
      }
      count()
      endRest = () => {
        clearTimeout(timer)
        endRest = () => {}
        link(true)
      }
    },

    /** Rests the link where only so many codes are sent: after the last it stays closed until `noOfRetries` begins anew. */
    restCountedCodeLink(link: Link): void {
      if (root.noOfRetries >= MOST_NEW_CODES) return link(false)
      root.restCodeLink(root.otpReEnableInSeconds, link, () => (root.noOfRetries += 1))
    },

    /** Takes the reply to a request for another one-time password. When none was sent, it may be asked for at once. */
    tellNewCode(reply: EngineReply | undefined): void {
      if (!reply || reply.errorMsg || reply.responsesList?.some(tellsOfError)) endRest()
      else root.displayToast(root.appLiterals.APP.STEPUP_AUTHENTICATION.OTP_SENT)
    },
  }
}
