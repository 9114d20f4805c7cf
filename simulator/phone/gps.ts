import type { Coordinates } from '../../src/plugins/native'

/** The browser's own position. When it tells none, the phone's location services count as off. */
export function gps(): Promise<Coordinates | undefined> {
  return new Promise(resolve =>
    navigator.geolocation.getCurrentPosition(
      ({ coords: { latitude, longitude, accuracy } }) => resolve({ latitude, longitude, accuracy }),
      () => resolve(undefined),
      { enableHighAccuracy: true, timeout: 15_000 },
    ),
  )
}
