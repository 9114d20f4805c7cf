import { ViewModel } from './ViewModel'

export class ChequesManagement extends ViewModel {
  viewCheque = {
    model: {
      /** The cheque's image was opened from a transaction of an account. */
      fromDashboard: false,
    },
  }
}
