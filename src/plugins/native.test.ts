import { afterEach, describe, expect, it, vi } from 'vitest'
import type { MBaaS } from '@/utils/connection/MBaaS'
import * as native from './native'

const phone = (isApple: boolean) => ({ isIPhoneEnv: () => false, isIPadEnv: () => isApple }) as MBaaS
const [android, apple] = [phone(false), phone(true)]
const success = vi.fn()
const failure = vi.fn()

afterEach(() => {
  vi.restoreAllMocks()
  delete window.cordova
})

describe('a request to the phone', () => {
  const n = native
  it.each<[() => void, string, string, unknown[]]>([
    [
      () => n.PDFGenerator(success, failure, 'JV', 'a.pdf', 'en', android),
      'CorvaneOpenPDF',
      'openFile',
      ['JV', 'a.pdf', 'en', undefined],
    ],
    [() => n.Html2pdf('<p>', 'a.pdf', success, failure), 'Html2pdf', 'create', ['<p>', 'a.pdf']],
    [
      () => n.openCamera(success, failure, [{ locale: 'en' }]),
      'CorvaneCameraPlugin',
      'captureImage',
      [[{ locale: 'en' }]],
    ],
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
    if (exec) window.cordova = { exec }
    native.openContact(success, failed, {})
    expect(failed).toHaveBeenCalledOnce()
    expect(log).toHaveBeenLastCalledWith('Contacts')
  })
})
