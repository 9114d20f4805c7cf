import { isApple } from '@/plugins/native'
import type { RootScope } from '../RootScope'
import type { Uses } from '../Services'

/** Opens a page outside the app. A phone's container shows it in the phone's own browser. */
export function openOutside(address: string): void {
  window.open(address, '_system', 'noopener')
}

/** The bank's and other pages outside the app. */
export function linkOperations(root: RootScope, services: Uses<'MBaaS'>) {
  const addresses = () => root.appVersionDetails.addresses
  return {
    openPlaystore(): void {
      openOutside(addresses().appStore)
    },
    /** The tax-credit statement. Its server takes the data as they are; iPhones refuse a bare "^" in an address. */
    sendDataToNSDL(signature: string, data: string): void {
      const sent = isApple(services.MBaaS) ? data.replaceAll('^', '%5E') : data
      openOutside(`${addresses().taxStatement}?data=${sent}&signature=${signature}`)
    },
    BBPSCompliant(): void {
      openOutside(addresses().billComplaint)
    },
  }
}
