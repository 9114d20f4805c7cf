import { subject } from '../subjects'
import { Journey } from './Journey'
import { Proofs } from './Proofs'

const values = () => ({
  EnquiryModel: { requestId: '', custId: '', accId: '' },
})

/** Asking after an earlier request to be registered. */
export class Enquiry extends subject({ values, uses: [Journey, Proofs] }) {
  /** Nothing is left of an earlier enquiry: another request may need other proofs. */
  beginEnquiry(): void {
    this.resetFlagValues()
    this.isEnquiry = true
  }

  /** Whoever has proved who they are comes to the page for a new password: an enquiry goes on without one. */
  EnquiryFlow(): void {
    if (!this.isEnquiry) return
    this.isEnquiry = false
    this.context.page.setEvent('onEnquiryProceed')
  }
}
