import { watch } from 'vue'
import { ViewModel, type ViewModelContext } from './ViewModel'

const REFERENCE = /^[A-Za-z0-9]{0,10}$/

export class Services extends ViewModel {
  serviceRequestStatusModel = { referenceID: '' }

  constructor(context: ViewModelContext) {
    super(context)
    watch(
      () => this.serviceRequestStatusModel.referenceID,
      (now, before) => {
        if (now && !REFERENCE.test(now)) this.serviceRequestStatusModel.referenceID = before
      },
      { flush: 'sync' },
    )
  }
}
