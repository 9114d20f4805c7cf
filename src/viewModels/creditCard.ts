import { withValues } from './ViewModel'

const values = () => ({ tranHisFromDate: '' as Date | string, tranHisToDate: '' as Date | string })

export class CreditCard extends withValues(values) {}
