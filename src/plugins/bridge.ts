import type { DocumentStore } from '@/utils/store/DocumentStore'

/** What the phone's container puts into the page before the app's scripts run; a plain browser has none of it. */
export interface PhoneBridge {
  exec(
    success: (answer?: unknown) => void,
    failure: (error?: unknown) => void,
    service: string,
    action: string,
    args: unknown[],
  ): void
}

/** Facts about the phone, there from the document event "deviceready" on. */
export interface DeviceFacts {
  /** "Android", "iOS" or "browser". */
  platform: string
  uuid: string
  version: string
  model: string
  manufacturer: string
  ipAddress?: string
}

/** The native HTTP service that trusts only the bank's certificate. */
export interface PinnedHttp {
  enableSSLPinning(enable: boolean, success: () => void, failure: (error?: unknown) => void): void
  post(
    address: string,
    form: Record<string, string>,
    headers: Record<string, string>,
    success: (reply: { data: string }) => void,
    failure: (error?: unknown) => void,
  ): void
}

declare global {
  interface Window {
    cordova?: PhoneBridge
    device?: DeviceFacts
    /** The encrypted document store of the phone. */
    documentStore?: DocumentStore
    qtbHTTPS: PinnedHttp
    /** Draws a chart, where the container can. */
    createNativeChart?(success: (answer: unknown) => void, failure: () => void, ...chart: unknown[]): void
  }
  interface Navigator {
    /** Closes the app. */
    app?: { exitApp(): void }
  }
}
