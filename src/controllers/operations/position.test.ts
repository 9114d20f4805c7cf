/*
 * Runs the position operations on a real context whose edges are replaced: the geolocation of the
 * web view, `cordova.exec` and `fetch`. A test starts a request through `getCurrentLocation` and
 * then plays the phone, by calling the callback that the request handed over. The flag `isMapPage`
 * decides which way a request goes: to the GPS when it is set, else to the web view. What was
 * found is then read from the root.
 */
import { afterEach, describe, expect, it, vi } from 'vitest'
import { createContext } from '@/createContext'
import { commonOperations } from '@/navigation/common/operations'
import type { GeocodingReply } from '@/utils/maps/geocoding'
import appLiterals from '@/locale/English.json'
import appVersionDetails from '../../../public/mobileAppConfig.json'

const texts = appLiterals.APP.ERROR_MESSAGE
const COORDS = { latitude: 12.849787, longitude: 77.6, accuracy: 31 }
/**
 * What `toFixed(4)` makes of `COORDS`: 12.849787 is rounded up to 12.8498, and 77.6 is filled up
 * to 77.6000. The accuracy stays a number.
 */
const ROUNDED = { latitude: '12.8498', longitude: '77.6000', accuracy: 31 }

const area = (type: string, longName: string, shortName = '') => ({
  types: [type, 'political'],
  addressComponents: [{ longName, shortName }],
})
const TOWN = { status: 'OK', results: [area('locality', 'Hosur'), area('country', 'India', 'IN')] }
/**
 * A timer fires after the promise callbacks that are already waiting, so the lookup of the town,
 * with its mocked `fetch`, is over when this resolves.
 */
const settled = () => new Promise(resolve => setTimeout(resolve))

/** Without a reply the maps service is out of reach. */
function start(reply?: GeocodingReply) {
  const context = createContext()
  const { root, services } = context
  Object.assign(root, { ...commonOperations(context), appLiterals, appVersionDetails })
  const log = vi.fn()
  // All three levels go to one mock, so the test of the log sees every line whatever its level.
  services.Logger.init({ info: log, debug: log, fatal: log })
  // `getGpsCoords` does nothing unless it runs on a phone.
  vi.spyOn(services.MBaaS, 'isAndroidEnv').mockReturnValue(true)
  const webView = vi.fn<Geolocation['getCurrentPosition']>()
  vi.stubGlobal('navigator', { geolocation: { getCurrentPosition: webView } })
  // A real `fetch` also rejects with a `TypeError` when the network fails.
  vi.stubGlobal('fetch', async () => (reply ? { json: async () => reply } : Promise.reject(new TypeError())))
  return {
    root,
    log,
    webView,
    async grant() {
      // The first argument of the latest request is its success callback, the second its failure
      // callback. Neither runs by itself, so a test can put other events in between.
      webView.mock.lastCall![0]({ coords: COORDS } as GeolocationPosition)
      await settled()
    },
    // Code 1 is a denied permission.
    refuse: () => webView.mock.lastCall![1]!({ code: 1 } as GeolocationPositionError),
    async leaveMap(answer: unknown) {
      // Cordova's `exec` takes the success callback first. The answer comes synchronously here,
      // but the lookup after it doesn't.
      window.cordova = { exec: success => success(answer) }
      root.fields.isMapPage = true
      root.MF.getCurrentLocation()
      await settled()
    },
  }
}

afterEach(() => {
  vi.unstubAllGlobals()
  delete window.cordova
})

describe('the web view', () => {
  it('is asked once at a time, again after a refusal, and never after it has told', async () => {
    const { root, webView, grant, refuse } = start(TOWN)
    const callback = { onSuccess: vi.fn(), onFailure: vi.fn() }
    // The second call of each pair finds `position` set to `{}`, which is truthy, and asks
    // nothing. A refusal sets it to null, so the next pair asks again; after a grant it holds the
    // coordinates. Three pairs thus make two requests.
    const twoPages = () => [1, 2].forEach(() => root.MF.getCurrentLocation(callback))
    twoPages()
    refuse()
    expect(root.currentLocation).toEqual({ isSuccess: false, position: null, isInProgress: false })
    twoPages()
    await grant()
    twoPages()
    expect(webView).toHaveBeenCalledTimes(2)
    expect(callback.onFailure).toHaveBeenCalledOnce()
    expect(callback.onSuccess.mock.calls).toEqual([[{ coords: ROUNDED }]])
    expect([root.currentCity, root.currentCountry]).toEqual(['Hosur', 'IN'])
  })

  // In turn: no connection, an answer without results, and a status other than OK that brings no
  // results at all.
  it.each([undefined, { status: 'OK', results: [] }, { status: 'OVER_LIMIT' }])(
    'gives a position without a word when the town is not found (%j)',
    async reply => {
      const { root, grant } = start(reply)
      root.MF.getCurrentLocation()
      await grant()
      expect(root).toMatchObject({ currentLocation: { isSuccess: true }, currentCity: '', dialogBox: null })
    },
  )

  it('does not take away by a late failure what the GPS has found', async () => {
    const { root, refuse, leaveMap } = start()
    root.MF.getCurrentLocation()
    await leaveMap(COORDS)
    // The GPS has set `isInProgress` to false, and a failure clears the position only while that
    // is still true.
    refuse()
    expect(root.currentLocation?.position?.coords).toEqual(ROUNDED)
  })
})

describe('the GPS', () => {
  it.each([COORDS, JSON.stringify({ latitude: '12.849787', longitude: '77.6', accuracy: '31' })])(
    'renews the position and the city, but not the country (%j)',
    async answer => {
      const { root, leaveMap } = start(TOWN)
      // A city must be known already, or the GPS answer ends before the town is looked up.
      root.currentCity = 'Palakkad'
      await leaveMap(answer)
      // One record stands in all three places, so the city written to it after the lookup shows in
      // the analytics too.
      const record = { isSuccess: true, position: { coords: ROUNDED }, currentCity: 'Hosur' }
      expect(root).toMatchObject({
        currentLocation: record,
        analytics: { userProfile: { location: record }, deviceProfile: { location: record } },
        currentCity: 'Hosur',
        currentCountry: '',
        fields: { isMapPage: false },
      })
    },
  )

  // The web view grants a position first, so `isKnown` tells whether that one or the new one is
  // still there afterwards. Only the answer "false" wipes it; nonsense returns before anything is
  // changed.
  it.each<[string, unknown, GeocodingReply | undefined, message: string | undefined, isKnown: boolean]>([
    ['is off', 'false', TOWN, texts.LOC_SETTING_ON, false],
    ['answers nonsense', { latitude: null }, TOWN, undefined, true],
    ['finds no town', COORDS, { status: 'OK', results: [] }, texts.NO_PLACE, true],
    ['meets a refusal', COORDS, { status: 'DENIED' }, `${texts.GEO_FAILURE}DENIED`, true],
    ['is offline', COORDS, undefined, undefined, true],
  ])('%s', async (_case, answer, reply, message, isKnown) => {
    const { root, grant, leaveMap } = start(reply)
    root.MF.getCurrentLocation()
    await grant()
    // Most of these replies name no town, so the grant leaves the city empty. Without one the GPS
    // answer would never reach the messages.
    root.currentCity = 'Palakkad'
    await leaveMap(answer)
    expect(root.dialogBox?.message).toBe(message)
    expect(root.currentLocation?.position?.coords).toEqual(isKnown ? ROUNDED : undefined)
  })
})

it('keeps the position and its town out of the log', async () => {
  const { root, log, grant, leaveMap } = start(TOWN)
  root.MF.getCurrentLocation()
  await grant()
  await leaveMap(COORDS)
  // Without a logged line the next check would pass for nothing.
  expect(log).toHaveBeenCalled()
  // "12.8" matches the latitude both as measured and as rounded; 31 is the accuracy.
  expect(JSON.stringify(log.mock.calls)).not.toMatch(/12\.8|77\.6|31|Hosur/)
})
