import { SimulatedClient } from './SimulatedClient'

/** The MobileFirst host page loads this before the app, in the place where the platform has its own client. */
window.mobileFirst = new SimulatedClient()
