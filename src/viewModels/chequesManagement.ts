import dayjs from 'dayjs'
import { dayParts, type ChosenDate } from '@/utils/format/dates'
import { CheckBookRequest } from './chequesManagement/CheckBookRequest'
import { StatusInquiry } from './chequesManagement/StatusInquiry'
import { StopCheques } from './chequesManagement/StopCheques'
import { ViewCheque } from './chequesManagement/ViewCheque'
import { ViewModel } from './ViewModel'

/** Cheques of the customer's accounts: their state, stopping them, new books and images. */
export class ChequesManagement extends ViewModel {
  statusInquiry: StatusInquiry = new StatusInquiry(this.context)
  stopCheques: StopCheques = new StopCheques(this.context)
  checkBookRequest: CheckBookRequest = new CheckBookRequest(this.context)
  viewCheque: ViewCheque = new ViewCheque(this.context)

  /** For a bank that sends a proof of its own. The app's proofs go with the request as everywhere. */
  authenticate: { authPassword?: string } = {}

  /** A day, and its parts as texts. */
  common = { displayDate: '' as ChosenDate, date: '', month: '', year: '' }

  /** Writes a day in single quotes, as a text in an expression. @forBanks */
  formatDate(date: Date | string | number, format: string): string {
    return dayjs(date).format(`'${format}'`)
  }

  /** @forBanks */
  populateCurrentDateDetails(): void {
    Object.assign(this.common, dayParts(this.common.displayDate))
  }
}
