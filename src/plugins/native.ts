import type { MBaaS } from '@/utils/connection/MBaaS'
import { readRecord } from '@/utils/connection/records'

export type Success<T = unknown> = (answer: T) => void
export type Failure<T = unknown> = (error: T) => void

/** iPhones and iPads answer with the JSON text of the record. */
export type RecordOrText<T> = T | string

/** Nothing when the phone answers nonsense. */
export function readAnswer<T>(answer: RecordOrText<T>): T | undefined {
  return typeof answer === 'string' ? (readRecord(answer) as T | undefined) : answer
}

export function isApple(MBaaS: MBaaS): boolean {
  return MBaaS.isIPhoneEnv() || MBaaS.isIPadEnv()
}

export function isPhone(MBaaS: MBaaS): boolean {
  return MBaaS.isAndroidEnv() || isApple(MBaaS)
}

export type BridgeRequest<Answer, Fault> = [
  success: Success<Answer>,
  failure: Failure<Fault>,
  service: string,
  action: string,
  args: unknown[],
]

/** The phone's one entry for all its services. When it can't take the request, the failure callback runs. */
export function bridgeExec<Answer, Fault>(request: BridgeRequest<Answer, Fault>): void {
  const [success, failure, service, action, args] = request
  try {
    if (!window.cordova) throw new Error('There is no phone bridge')
    window.cordova.exec(success as Success, failure as Failure, service, action, args)
  } catch (exception) {
    console.log(exception)
    console.log(service)
    failure(exception as Fault)
  }
}

/** Opens a PDF document, or shares it when the action says "share". */
export function PDFGenerator(
  success: Success,
  failure: Failure,
  base64: string,
  fileName: string,
  locale: string,
  _MBaaS: MBaaS,
  action?: 'share',
): void {
  bridgeExec([success, failure, 'CorvaneOpenPDF', 'openFile', [base64, fileName, locale, action]])
}

/** Writes an HTML page as a PDF file. */
export function Html2pdf(html: string, filePath: string, success: Success, error: Failure): void {
  bridgeExec([success, error, 'Html2pdf', 'create', [html, filePath]])
}

/** What the cheque camera says while it takes each side. */
export interface ChequeLabels {
  frontSideText: string
  backSideText: string
  locale?: string
}

export interface ChequeImages {
  /** "success" when both sides were taken, each as a PNG in Base64 text. */
  message: string
  frontImage: string
  backImage: string
}

/** Takes both sides of a cheque, on Android. iPhones take the labels without a list around them: ask `bridgeExec`. */
export function openCamera(
  success: Success<RecordOrText<ChequeImages>>,
  failure: Failure,
  options: [ChequeLabels],
): void {
  bridgeExec([success, failure, 'CorvaneCameraPlugin', 'captureImage', [options]])
}

export interface Photo {
  /** A JPEG as Base64 text; empty when the customer chose none. */
  image: string
  content_type?: string
}

/** The phone's own words for the customer. A request that never reached the service has none. */
export interface PhotoFailure {
  errorMessage?: string
}

export function openPhotos(
  success: Success<RecordOrText<Photo>>,
  failure: Failure<RecordOrText<PhotoFailure>>,
  minSize: unknown,
  maxSize: unknown,
  locale: string,
  imageFormat: unknown,
): void {
  bridgeExec([
    success,
    failure,
    'GalleryPhotosPlugin',
    'choosePhoto',
    [minSize, maxSize, locale, imageFormat],
  ])
}

export function capturePhoto(
  success: Success<RecordOrText<Photo>>,
  failure: Failure<RecordOrText<PhotoFailure>>,
  minSize: unknown,
  maxSize: unknown,
  locale: string,
): void {
  bridgeExec([success, failure, 'CameraPhotosPlugin', 'capturePhoto', [minSize, maxSize, locale]])
}

export interface Contact {
  name?: { givenName: string; formatted: string }
  phoneNumbers: { value: string }[]
}

/** Fails also when the customer chooses none. */
export function openContact(success: Success<Contact>, failure: Failure, options: object): void {
  bridgeExec([success, failure, 'Contacts', 'pickContact', [options]])
}

export function shareMessage(success: Success, failure: Failure, message: string): void {
  bridgeExec([success, failure, 'SocialMessage', 'shareOnline', [message]])
}

export interface Coordinates {
  latitude: number | string
  longitude: number | string
  accuracy: number | string
}

/** Answers the text "false" when location services are off. */
export function GPSStatusCheck(
  success: Success<RecordOrText<Coordinates>>,
  failure: Failure,
  options: object,
): void {
  bridgeExec([success, failure, 'Utils', 'isGpsEnabled', [options]])
}

export interface ScannedCode {
  text: string
  format: string
  cancelled: boolean
}

export function openQRCodeScanner(success: Success<ScannedCode>, failure: Failure, options: unknown[]): void {
  bridgeExec([success, failure, 'BarcodeScanner', 'scan', [options]])
}

/** The authenticator that binds a customer to this phone and checks the MPIN. */
export function vAzor(success: Success, failure: Failure, action: string, options: unknown[]): void {
  bridgeExec([success, failure, 'VAzor', action, options])
}

/** The bill-payment module. */
export function openBBPS(success: Success, failure: Failure, module: string, values: unknown[]): void {
  bridgeExec([success, failure, 'BBPS', module, values])
}

/** The user name and the password of the document store, with ":" between them. */
export function getJSONCreds(
  success: Success<string>,
  failure: Failure,
  minSize?: number,
  maxSize?: number,
): void {
  bridgeExec([success, failure, 'JSONCredInitializer', 'getCreds', [minSize, maxSize]])
}

const SENSITIZER = 'CorvaneParamSensitizer'
const URL_ENCRYPTOR = 'URLEncryptor'

/** Encrypts one value of a request. */
export function encryptParam(success: Success<string>, failure: Failure, options: unknown[]): void {
  bridgeExec([success, failure, SENSITIZER, 'encrypt', options])
}

/** Seals a whole request: its cipher text and its hash, with ":" between them. */
export function encryptURL(
  success: Success<string>,
  failure: Failure,
  options: unknown[],
  MBaaS: MBaaS,
): void {
  const [service, action] = isApple(MBaaS) ? [URL_ENCRYPTOR, 'encryptionURL'] : [SENSITIZER, 'urlEncrypt']
  bridgeExec([success, failure, service, action, options])
}

/** Only the hash of a request. @forBanks */
export function getHashForURL(
  success: Success<string>,
  failure: Failure,
  options: unknown[],
  MBaaS: MBaaS,
): void {
  bridgeExec([success, failure, isApple(MBaaS) ? URL_ENCRYPTOR : SENSITIZER, 'hashURL', options])
}
