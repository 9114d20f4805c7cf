import { withValues } from '../ViewModel'

const values = () => ({ model: {} })

export class CheckBookRequest extends withValues(values) {}
