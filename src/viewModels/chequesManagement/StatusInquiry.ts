import { withValues } from '../ViewModel'

const values = () => ({
  model: {
    /** A leaf was chosen to be stopped or looked at. */
    isStopChequeFlow: false,
    /** Its number, and its account. */
    stopChequeNumber: '',
    selectedAccountList: '',
  },
})

export class StatusInquiry extends withValues(values) {
  resetModel(): void {
    Object.assign(this, values())
  }
}
