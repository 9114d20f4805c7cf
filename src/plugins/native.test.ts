/*
 * Pins down the service, action and arguments that the native wrappers send over the bridge, and
 * what happens when a request can't be sent. A fake `window.cordova` records the call in place of
 * a phone. The last test covers the camera's own check of its callbacks, which ends before the
 * bridge is reached.
 */
import { afterEach, describe, expect, it, vi } from 'vitest'
import type { MBaaS } from '@/utils/connection/MBaaS'
import { Camera } from './Camera'
import * as native from './native'
import * as touchId from './touchId'

/**
 * Answers just the two questions that `isApple` asks. Android is simply "neither of them", so
 * `isPhone` could not be asked with these.
 */
const phone = (isApple: boolean) => ({ isIPhoneEnv: () => false, isIPadEnv: () => isApple }) as MBaaS
const [android, apple] = [phone(false), phone(true)]
const LABELS = { frontSideText: 'Front', backSideText: 'Back', locale: 'en' }
const success = vi.fn()
const failure = vi.fn()

afterEach(() => {
  vi.restoreAllMocks()
  // Restoring mocks does not touch a plain property, and the test without a phone needs it gone.
  delete window.cordova
})

describe('a request to the phone', () => {
  const n = { ...native, ...touchId }
  // The calls are wrapped in functions because the table is built before any test has set up the
  // bridge. Mind the nesting of the arguments: `openCamera` puts its list into another one, while
  // `vAzor` passes its list on as it is.
  it.each<[() => void, string, string, unknown[]]>([
    [
      () => n.PDFGenerator(success, failure, 'JV', 'a.pdf', 'en', android),
      'CorvaneOpenPDF',
      'openFile',
      ['JV', 'a.pdf', 'en', undefined],
    ],
    [() => n.Html2pdf('<p>', 'a.pdf', success, failure), 'Html2pdf', 'create', ['<p>', 'a.pdf']],
    [() => n.openCamera(success, failure, [LABELS]), 'CorvaneCameraPlugin', 'captureImage', [[LABELS]]],
    [
      () => n.openPhotos(success, failure, 1, 9, 'en', 'jpg'),
      'GalleryPhotosPlugin',
      'choosePhoto',
      [1, 9, 'en', 'jpg'],
    ],
    [() => n.capturePhoto(success, failure, 1, 9, 'en'), 'CameraPhotosPlugin', 'capturePhoto', [1, 9, 'en']],
    [() => n.openContact(success, failure, {}), 'Contacts', 'pickContact', [{}]],
    [() => n.shareMessage(success, failure, 'Hello'), 'SocialMessage', 'shareOnline', ['Hello']],
    [() => n.GPSStatusCheck(success, failure, {}), 'Utils', 'isGpsEnabled', [{}]],
    [() => n.openQRCodeScanner(success, failure, []), 'BarcodeScanner', 'scan', [[]]],
    [
      () => n.vAzor(success, failure, 'deleteUser', [{ userID: 'a' }]),
      'VAzor',
      'deleteUser',
      [{ userID: 'a' }],
    ],
    [() => n.openBBPS(success, failure, 'PaymentStatus', ['1', '2']), 'BBPS', 'PaymentStatus', ['1', '2']],
    [() => n.getJSONCreds(success, failure), 'JSONCredInitializer', 'getCreds', [undefined, undefined]],
    [() => n.encryptParam(success, failure, ['a']), 'CorvaneParamSensitizer', 'encrypt', ['a']],
    [() => n.encryptURL(success, failure, ['a'], android), 'CorvaneParamSensitizer', 'urlEncrypt', ['a']],
    [() => n.encryptURL(success, failure, ['a'], apple), 'URLEncryptor', 'encryptionURL', ['a']],
    [() => n.getHashForURL(success, failure, ['a'], android), 'CorvaneParamSensitizer', 'hashURL', ['a']],
    [() => n.getHashForURL(success, failure, ['a'], apple), 'URLEncryptor', 'hashURL', ['a']],
    [() => new Camera().getPicture(success, failure), 'CorvaneCameraPlugin', 'captureImage', [{}]],
    [() => n.setForKey(success, failure, 'a', 'App', 'b'), 'Keychain', 'setForKey', ['a', 'App', 'b']],
    [() => n.getForKey(success, failure, 'a', 'App'), 'Keychain', 'getForKey', ['a', 'App']],
    [() => n.isTouchIdAvailable(success, failure), 'TouchID', 'isAvailable', []],
  ])('%s', (call, service, action, args) => {
    const exec = vi.fn()
    window.cordova = { exec }
    call()
    expect(exec).toHaveBeenCalledExactlyOnceWith(success, failure, service, action, args)
  })

  it.each([
    ['there is no phone', undefined],
    [
      'the phone does not know the service',
      () => {
        throw new Error('Unknown')
      },
    ],
  ])('fails when %s', (_name, exec) => {
    const log = vi.spyOn(console, 'log').mockImplementation(() => {})
    const failed = vi.fn()
    // Without `exec` the bridge stays away and `bridgeExec` throws by itself; in the other row the
    // phone throws. Both end in the same catch.
    if (exec) window.cordova = { exec }
    native.openContact(success, failed, {})
    expect(failed).toHaveBeenCalledOnce()
    // The service name is logged after the exception, so it is the last entry.
    expect(log).toHaveBeenLastCalledWith('Contacts')
  })
})

// The second row needs a text that is not empty: a missing failure callback is allowed and would
// let the camera start.
it.each([
  ['successCallback', undefined, failure],
  ['errorCallback', success, 'no function'],
])('the camera does not start when its %s is no function', (name, onSuccess, onError) => {
  const log = vi.spyOn(console, 'log').mockImplementation(() => {})
  // The bridge is there, so a check that let the request through would show up as a call.
  window.cordova = { exec: vi.fn() }
  new Camera().getPicture(onSuccess as never, onError as never)
  expect(log).toHaveBeenCalledExactlyOnceWith(`Camera Error: ${name} is not a function`)
  expect(window.cordova.exec).not.toHaveBeenCalled()
})
