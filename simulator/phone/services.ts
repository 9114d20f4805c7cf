/*
 * Lays out, for each platform, which plugin services the phone offers: a table from service name
 * to action name to function. Both platforms take `common` as it stands and get the remaining
 * actions under their own names and wrappings. The wrappers `inFront` and `asText` go through
 * `around`, which keeps the names and changes just how an action runs.
 */
import { encryptField } from '../../src/utils/encryption/fieldCipher'
import { hashOf, seal } from '../seal'
import { authenticator } from './authenticator'
import { bills } from './bills'
import type { Actions } from './bridge'
import { pickContact } from './contacts'
import { createPdf, openFile } from './documents'
import { fingerprint } from './fingerprint'
import { gps } from './gps'
import { keychain } from './keychain'
import { captureImage, capturePhoto, choosePhoto } from './photos'
import { pinnedHttp } from './pinnedHttp'
import { scan } from './scanner'
import { shareOnline } from './share'

type Services = Record<string, Actions>

/** Gives the services, with something done around each of their actions. */
function around(services: Services, wrap: (run: () => Promise<unknown>) => Promise<unknown>): Services {
  const map = <From, To>(record: Record<string, From>, change: (value: From) => To) =>
    Object.fromEntries(Object.entries(record).map(([name, value]) => [name, change(value)]))
  // The async function around `run(...args)` turns a plain value into a promise and a thrown error
  // into a rejection. So a wrapper can chain `then` or `finally` to any action.
  return map(services, actions =>
    map(
      actions,
      run =>
        (...args: never[]) =>
          wrap(async () => run(...args)),
    ),
  )
}

/** iPhones answer with the text of a record, and fail with one. */
const asText = (services: Services) =>
  around(services, run =>
    run().then(JSON.stringify, (error: unknown) =>
      Promise.reject(error instanceof Error ? error : JSON.stringify(error)),
    ),
  )

/** Android sends the app to the background while another screen is in front. */
const inFront = (services: Services) =>
  around(services, run => {
    // Listeners run during the dispatch, so the app has handled the pause before the action
    // starts.
    document.dispatchEvent(new Event('pause'))
    // `finally` sends the resume after a failure too, and before the caller sees the outcome,
    // which it passes on unchanged.
    return run().finally(() => document.dispatchEvent(new Event('resume')))
  })

async function sealRequest(text: string): Promise<string> {
  const { cdata, hdata } = await seal(text)
  // Base64 and hex contain no colon, so the two parts can be split again without doubt.
  return `${cdata}:${hdata}`
}

const encrypt = (value: string) => encryptField(value, 'of the phone', import.meta.env.VITE_ENCRYPTION_MARKER)

const common: Services = {
  JSONCredInitializer: { getCreds: () => 'phone:kept:by-the-phone' },
  Keychain: keychain,
  TouchID: fingerprint,
  Html2pdf: { create: createPdf },
  QTBSSLPlugin: pinnedHttp,
}

const screens: Services = {
  BarcodeScanner: { scan },
  Contacts: { pickContact },
  CorvaneOpenPDF: { openFile },
  SocialMessage: { shareOnline },
}

const pictures: Services = {
  CorvaneCameraPlugin: { captureImage },
  CameraPhotosPlugin: { capturePhoto },
  GalleryPhotosPlugin: { choosePhoto },
}

/**
 * Without a value from `gps`, both platforms answer with the text "false": Android gives the
 * string itself, while iOS gives a boolean that `asText` turns into one.
 */
export const SERVICES = {
  android: {
    ...common,
    ...inFront({ ...screens, ...pictures, BBPS: bills }),
    CorvaneParamSensitizer: { encrypt, urlEncrypt: sealRequest, hashURL: hashOf },
    Utils: { isGpsEnabled: async () => (await gps()) ?? 'false' },
    VAzor: authenticator,
  },
  ios: {
    ...common,
    ...screens,
    CorvaneParamSensitizer: { encrypt },
    URLEncryptor: { encryptionURL: sealRequest, hashURL: hashOf },
    ...asText({
      ...pictures,
      BBPS: bills,
      Utils: { isGpsEnabled: async () => (await gps()) ?? false },
      VAzor: authenticator,
    }),
  },
} satisfies Record<string, Services>
