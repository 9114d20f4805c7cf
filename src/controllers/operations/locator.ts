import { isApple } from '@/plugins/native'
import { withQuery, type Point } from '@/utils/maps/point'
import type { RootScope } from '../RootScope'
import type { Uses } from '../Services'
import { openOutside } from './links'

const asText = ({ latitude, longitude }: Point) => `${latitude},${longitude}`

/** What the pages of the branch and ATM locator call by name. */
export function locatorOperations(root: RootScope, services: Uses<'MBaaS'>) {
  return {
    getSelectedLocationDetails(kind: unknown): { type: 'BRANCH' | 'ATM' } {
      return { type: kind === 0 ? 'BRANCH' : 'ATM' }
    },
    /** The map that opens next waits under its cover, with the details of its location open. */
    setMapCenter(): void {
      root.loadMapFlag = true
      root.showMarkerInfoFlag = true
    },
    /** @forBanks */
    setMapAction(action: string): void {
      root.mapAction = action
    },
    showMarkerInfo(): void {
      root.showMarkerInfoFlag = !root.showMarkerInfoFlag
    },
    hideMarkerInfo(): void {
      root.showMarkerInfoFlag = false
    },
    /** Without a position the maps service asks for the start itself. */
    showDirections(): void {
      const start = root.currentLocation?.position?.coords
      const destination = root.fields.selectedLocation
      const { directions } = root.appVersionDetails.addresses
      if (!destination || !directions) return
      const link = withQuery(directions, {
        ...(start && { saddr: asText(start) }),
        daddr: asText(destination),
      })
      if (isApple(services.MBaaS)) window.open(link, '_blank', 'noopener')
      else openOutside(link)
    },
  }
}
