import { withValues } from '../ViewModel'

const values = () => ({ model: {} })

export class StatusInquiry extends withValues(values) {}
