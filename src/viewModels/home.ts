import type { ResponseRecord } from '@/utils/connection/messages'
import type { Point } from '@/utils/maps/point'
import { ViewModel } from './ViewModel'

/** A branch or an ATM, as the bank lists it. */
export interface LocatorLocation extends Point {
  id: number | string
  /** "BRANCH" or "ATM". */
  type: string
  /** With `subtype`, chooses the colour of the marker. */
  marker: string
  subtype: string
  /** Kilometres from the position or the place that was searched. None when there was neither. */
  distance?: number | string
  postal_address: string
  zip_code: string
  bank_name: string
  branch_code: string
}

/** Member of `locateUs` → the field of the bank's record that fills it. */
const BRANCH_FIELDS = {
  branchName: 'BranchName',
  Monday: 'MonOT',
  Tuesday: 'TueOT',
  Wednesday: 'WedOT',
  Thursday: 'ThuOT',
  Friday: 'FriOT',
  Saturday: 'SatOT',
  Sunday: 'SunOT',
  todaysTimings: 'todaysTimings',
  startTime: 'startTime',
  endTime: 'endTime',
  ContactNumber: 'ContactNumber',
  Email: 'Email',
} as const

type BranchDetails = Record<keyof typeof BRANCH_FIELDS, string>
export type BranchRecord = Record<(typeof BRANCH_FIELDS)[keyof BranchDetails], string>

function branchDetailsOf(record: ResponseRecord = {}): BranchDetails {
  const details = Object.entries(BRANCH_FIELDS).map(([name, field]) => [name, String(record[field] ?? '')])
  return Object.fromEntries(details) as BranchDetails
}

/** The bank gives an id now as a number, now as a text. */
export const isSameId = (one: LocatorLocation['id'], other: LocatorLocation['id']) =>
  String(one) === String(other)

/** After a request that failed, the list opens on whichever reply came last: that one is no news. */
const listed = new WeakSet<ResponseRecord>()

/** The branch and ATM locator, and the events by which the sign-in page signs in. */
export class Home extends ViewModel {
  /** Null until the bank has sent a list. */
  atmBranchDetails: LocatorLocation[] | null = null
  /** What was searched for that list. The search field may hold something else by now. */
  searchedPlace = ''
  /** Branches are listed, not ATMs. */
  branchFlag = true
  isPullDownOpen = false

  /** The branch that the map shows. */
  locateUs = {
    ...branchDetailsOf(),
    /** The marker icon that was chosen last. */
    image: '',

    getBranchDetails: ([record]: ResponseRecord[] = []): void => {
      this.isPullDownOpen = false
      if (!record?.errorMessage) Object.assign(this.locateUs, branchDetailsOf(record))
    },
  }

  /** Whether the app answers requests from its development stubs. */
  get mode(): boolean {
    return this.context.root.isStubbedVersion
  }

  getLoginEventForAppMode(): string {
    return this.mode ? 'onStubLoginClick' : 'onLoginClick'
  }

  getLoginEventForAppModeOnLoginLoad(): string {
    return this.mode ? 'onStubLoginLoad' : 'onLoginLoad'
  }

  responseLocator([record]: ResponseRecord[] = []): void {
    if (!record || listed.has(record)) return
    const locations = record.branchSize === '0' && record.atmSize === '0' ? [] : record.data
    if (!Array.isArray(locations)) return
    listed.add(record)
    const { isSearchInProgress, locationSearchText } = this.context.root.fields
    this.atmBranchDetails = locations
    this.searchedPlace = isSearchInProgress ? locationSearchText : ''
  }

  /** Before a request for what is nearby. */
  clearSearch(): void {
    const { fields } = this.context.root
    fields.locationSearchText = ''
    fields.isSearchInProgress = false
  }

  getIconImage(
    marker: string,
    subtype: string,
    selectedId: LocatorLocation['id'],
    id: LocatorLocation['id'],
  ): string {
    const selected = marker !== 'H' ? 'red' : subtype === 'ATM' ? 'green' : 'blue'
    return (this.locateUs.image = `images/${isSameId(selectedId, id) ? selected : 'gray'}.png`)
  }

  /** Opens or closes the opening hours. */
  handlePullDown(): void {
    this.isPullDownOpen = !this.isPullDownOpen
  }
}
