import type { AppLiterals } from '@/controllers/RootScope'
import type { PaymentField } from './record'

type Label = keyof AppLiterals['APP']['QRCODE']['SCAN_PAY']

/** What is shown of a payment's data, in this order. Some of it only where it can still be read in the code. */
export const PAYMENT_ROWS: { field: PaymentField; label: Label; isOnlyOnForm?: boolean }[] = [
  { field: 'tmnlId', label: 'TERMINALID' },
  { field: 'billNum', label: 'BILLNO' },
  { field: 'mobNum', label: 'MOBNUM' },
  { field: 'strId', label: 'STOREID' },
  { field: 'lyltNum', label: 'LOYLNUM' },
  { field: 'refId', label: 'REFID', isOnlyOnForm: true },
  { field: 'consumerId', label: 'CONSID', isOnlyOnForm: true },
  { field: 'purpose', label: 'PURPOSE' },
]
