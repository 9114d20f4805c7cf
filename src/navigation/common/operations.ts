import { datePartOperations } from '@/controllers/operations/dateParts'
import { formatOperations } from '@/controllers/operations/formats'
import { formOperations } from '@/controllers/operations/forms'
import { locatorOperations } from '@/controllers/operations/locator'
import { newCodeOperations } from '@/controllers/operations/newCodes'
import { outsidePageOperations } from '@/controllers/operations/outsidePages'
import { positionOperations } from '@/controllers/operations/position'
import type { ViewModelContext } from '@/viewModels/ViewModel'

/** The operations of the root scope that the first page does without. */
export function commonOperations({ root, services }: ViewModelContext) {
  const { getCurrentLocation, getGpsCoords } = positionOperations(root, services)
  return {
    ...datePartOperations(root),
    ...formatOperations(root, services),
    ...formOperations,
    ...locatorOperations(root, services),
    ...newCodeOperations(root),
    ...outsidePageOperations(root, services),
    getGpsCoords,
    MF: {
      getCurrentLocation,
      /** @forBanks */
      log(message: string): void {
        services.Logger.fatal(message)
      },
    },
    /** Whoever signs out stays in the app. Where a login realm guards the bank, the app is loaded anew. */
    staysAfterSignOut: (): boolean => !services.MBaaS.isStepupRealmAvailable(),
    /** This phone is activated for the customer, who signs in on it with an MPIN or a fingerprint. */
    isPhoneActivated: (): boolean => root.buildKind() === 'MPIN' || root.isTouchIDActivation,
  }
}
