import { isSameIndex } from '@/utils/accounts/ownAccounts'
import { maybe, read, textOrNumber, type Read } from '@/utils/connection/blanks'
import type { ResponseRecord } from '@/utils/connection/messages'
import { subject } from '../subjects'

/** A branch or an ATM, as the bank lists it. */
const locatorLocation = {
  id: textOrNumber,
  latitude: textOrNumber,
  longitude: textOrNumber,
  /** "BRANCH" or "ATM". */
  type: '',
  /** With `subtype`, chooses the colour of the marker. */
  marker: '',
  subtype: '',
  /** Kilometres from the position or the place that was searched. None when there was neither. */
  distance: maybe(0),
  postal_address: '',
  zip_code: '',
  bank_name: '',
  branch_code: '',
}
export type LocatorLocation = Read<typeof locatorLocation>

const locationList = { branchSize: '', atmSize: '', data: maybe([locatorLocation]) }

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
  const details = Object.entries(BRANCH_FIELDS).map(([name, field]) => [name, read('', record[field])])
  return Object.fromEntries(details) as BranchDetails
}

/**
 * Replies that the list has opened on. After a request that failed, it opens on whichever came last, and where the bank is
 * not asked about a location, so do its details: that one is no news.
 */
const listed = new WeakSet<ResponseRecord>()

/** The branch and ATM locator. */
export class Locator extends subject() {
  /** Null until the bank has sent a list. */
  atmBranchDetails: LocatorLocation[] | null = null
  /** What was searched for the list. The search field may hold something else by now. */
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
      const told = record && !listed.has(record) ? record : {}
      if (!told.errorMessage) Object.assign(this.locateUs, branchDetailsOf(told))
    },
  }

  responseLocator([record]: ResponseRecord[] = []): void {
    if (!record || listed.has(record)) return
    listed.add(record)
    const { branchSize, atmSize, data } = read(locationList, record)
    const locations = branchSize === '0' && atmSize === '0' ? [] : data
    if (!locations) return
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
    return (this.locateUs.image = `images/${isSameIndex(selectedId, id) ? selected : 'gray'}.png`)
  }

  /** Opens or closes the opening hours. */
  handlePullDown(): void {
    this.isPullDownOpen = !this.isPullDownOpen
  }
}
