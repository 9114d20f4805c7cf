import type { Read } from '@/utils/connection/blanks'
import { subject } from '../subjects'
import type { ViewModelContext } from '../ViewModel'
import { ServiceRequestStatusModel } from './serviceRequestStatusModel'

/** What the bank says of a request that was asked for by its number. */
export const trackedRequest = { SUCCESS_MESSAGE: '', REMARKS: '' }
export type TrackedRequest = Read<typeof trackedRequest>

const values = (context: ViewModelContext) => ({
  serviceRequestStatusModel: new ServiceRequestStatusModel(context),
  trackStatusNumber: '',
})

/** How far the customer's requests have come. */
export class RequestStatus extends subject({ values }) {}
