import type { RootScope } from '../RootScope'
import type { Uses } from '../Services'

/** Pages outside the app, opened in the phone's own browser. */
export function linkOperations(root: RootScope, services: Uses<'MBaaS'>) {
  const open = (address: string) => window.open(address, '_system', 'noopener')
  const addresses = () => root.appVersionDetails.addresses
  return {
    openPlaystore(): void {
      open(addresses().appStore)
    },
    /** The tax-credit statement. Its server takes the data as they are; iPhones refuse a bare "^" in an address. */
    sendDataToNSDL(signature: string, data: string): void {
      const isApple = services.MBaaS.isIPhoneEnv() || services.MBaaS.isIPadEnv()
      const sent = isApple ? data.replaceAll('^', '%5E') : data
      open(`${addresses().taxStatement}?data=${sent}&signature=${signature}`)
    },
    BBPSCompliant(): void {
      open(addresses().billComplaint)
    },
  }
}
