import { GPSStatusCheck, isPhone, readAnswer, type Coordinates, type RecordOrText } from '@/plugins/native'
import { reverseGeocode, type Place } from '@/utils/maps/geocoding'
import { isPoint } from '@/utils/maps/point'
import type { RootScope } from '../RootScope'
import type { Uses } from '../Services'

export interface Position {
  /** Degrees as texts with four decimals, the accuracy in metres. */
  coords: { latitude: string; longitude: string; accuracy: number }
}

/** Where the phone is. */
export interface CurrentLocation {
  isSuccess: boolean
  /** Empty while the web view is asked; null when it doesn't tell, or location services are off. */
  position: Partial<Position> | null
  isInProgress: boolean
  currentCity?: string
}

interface PositionCallback {
  onSuccess?(position: Position): void
  onFailure?(error?: GeolocationPositionError): void
}

const ONE_FRESH_GUESS: PositionOptions = { enableHighAccuracy: false, timeout: 60_000, maximumAge: 0 }

const rounded = ({ latitude, longitude, accuracy }: Coordinates): Position => ({
  coords: {
    latitude: Number(latitude).toFixed(4),
    longitude: Number(longitude).toFixed(4),
    accuracy: Number(accuracy),
  },
})

const known = (position: Position): CurrentLocation => ({ isSuccess: true, position, isInProgress: false })
const unknown = (): CurrentLocation => ({ isSuccess: false, position: null, isInProgress: false })

/** Finds out where the phone is. The log never learns it: neither the position, nor its town, nor an error's words. */
export function positionOperations(root: RootScope, services: Uses<'Logger' | 'MBaaS'>) {
  /** Nothing when the maps service doesn't answer. */
  async function lookUp({ coords }: Position): Promise<Place | undefined> {
    const { geocoding } = root.appVersionDetails.addresses
    if (!geocoding) return undefined
    const place = await reverseGeocode(geocoding, coords.latitude, coords.longitude).catch(() => undefined)
    if (!place?.isFound) services.Logger.info('The town of the position was not found')
    return place
  }

  /** Nobody has asked for it, so nobody is told when it fails. */
  async function nameCityAndCountry(position: Position): Promise<void> {
    const place = await lookUp(position)
    if (place?.city) root.currentCity = place.city
    if (place?.country) root.currentCountry = place.country
  }

  function askWebView(callback?: PositionCallback): void {
    root.currentLocation = { isSuccess: false, position: {}, isInProgress: true }

    function succeed({ coords }: GeolocationPosition): void {
      const position = rounded(coords)
      root.currentLocation = known(position)
      root.locatorFirstCall = false
      services.Logger.info('Current location identification successful')
      void nameCityAndCountry(position)
      callback?.onSuccess?.(position)
    }

    function fail(error?: GeolocationPositionError): void {
      // The GPS may have answered meanwhile.
      if (root.currentLocation?.isInProgress) root.currentLocation = unknown()
      services.Logger.info(`Current location identification failed with the code ${error?.code}`)
      callback?.onFailure?.(error)
    }

    if (navigator.geolocation) navigator.geolocation.getCurrentPosition(succeed, fail, ONE_FRESH_GUESS)
    else fail()
  }

  function tell(text: 'LOC_SETTING_ON' | 'NO_PLACE' | 'GEO_FAILURE', detail = ''): void {
    const { ERROR_MESSAGE, BUTTON_TEXT } = root.appLiterals.APP
    root.showErrorPopup(ERROR_MESSAGE[text] + detail, BUTTON_TEXT.OK)
  }

  async function takeFromGps(answer: RecordOrText<Coordinates>): Promise<void> {
    if (answer === 'false') {
      root.currentLocation = unknown()
      return tell('LOC_SETTING_ON')
    }
    const coordinates = readAnswer(answer)
    if (!coordinates || !isPoint(coordinates)) return

    const position = rounded(coordinates)
    root.currentLocation = known(position)
    const record = root.currentLocation
    root.analytics.userProfile.location = root.analytics.deviceProfile.location = record
    if (!root.currentCity) return

    const place = await lookUp(position)
    // Who is offline hears that from the request to the bank, which goes out at the same time.
    if (!place) return
    if (place.status !== 'OK') tell('GEO_FAILURE', place.status)
    else if (!place.isFound) tell('NO_PLACE')
    else if (place.city) root.currentCity = record.currentCity = place.city
  }

  return {
    /** Asks until the web view has told the position once. After that only the locator's map has it renewed. */
    getCurrentLocation(callback?: PositionCallback): void {
      if (root.fields.isMapPage) {
        root.fields.isMapPage = false
        root.getGpsCoords()
      } else if (root.currentLocation?.position) services.Logger.info('The location is identified already')
      else if (root.locatorFirstCall) askWebView(callback)
    },

    /** The position stays as it is when the GPS can't be asked, or answers nonsense. */
    getGpsCoords(): void {
      if (isPhone(services.MBaaS)) GPSStatusCheck(takeFromGps, () => undefined, {})
    },
  }
}
