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
}
