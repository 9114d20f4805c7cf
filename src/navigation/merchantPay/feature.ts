/*
 * Registers merchant payment as a feature: `MerchantCode` joins the `myProfile` subject, and
 * `scanMerchant` supplies the operation that opens the scanner.
 */
import { MerchantCode } from '@/viewModels/myProfile/merchant/MerchantCode'
import type { Feature } from '../Feature'
import { scanMerchant } from './scanMerchant'

export default {
  uses: ['myProfile', 'payee'],
  subjects: { myProfile: [MerchantCode] },
  operations: scanMerchant,
  pages: import.meta.glob('./resources/*.vue'),
} as const satisfies Feature
