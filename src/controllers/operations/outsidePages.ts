import { isApple } from '@/plugins/native'
import type { RootScope } from '../RootScope'
import type { Uses } from '../Services'
import { openOutside } from './links'

/** The bank's and other pages outside the app. */
export function outsidePageOperations(root: RootScope, services: Uses<'MBaaS'>) {
  const addresses = () => root.appVersionDetails.addresses
  return {
    /** The tax-credit statement. Its server takes the data as they are; iPhones refuse a bare "^" in an address. */
    sendDataToNSDL(signature: string, data: string): void {
      const sent = isApple(services.MBaaS) ? data.replaceAll('^', '%5E') : data
      openOutside(`${addresses().taxStatement}?data=${sent}&signature=${signature}`)
    },
    BBPSCompliant(): void {
      openOutside(addresses().billComplaint)
    },
    /** Opens one of the sponsor bank's documents. */
    openDomesticHvlURL(document: 'UPITC'): void {
      openOutside({ UPITC: addresses().upiTerms }[document])
    },
  }
}
