import type { EngineReply, ResponseRecord } from '@/utils/connection/messages'
import { withValues } from './ViewModel'

const BY_REGION = {
  /** Names its text in the result. */
  selectedSearchMessage: 'region' as 'region' | 'state',
  searchSelectOption: 'By Region',
  regionClick: true,
  stateClick: false,
  /** What the bank is asked to do. */
  method: 'getContactUsByRegion',
}
const BY_STATE: typeof BY_REGION = {
  selectedSearchMessage: 'state',
  searchSelectOption: 'By State',
  regionClick: false,
  stateClick: true,
  method: 'getContactUsByState',
}

const CITY = 'New Delhi'

const values = () => ({
  ...BY_REGION,
  searchSelectOption: '',
  /** The region or state that is searched. */
  searchParameter: '',
  /** What is searched, kept under its kind. */
  regionSearch: '',
  stateSearch: '',
  /** What the result is headed with. */
  name: '',
  regionsDropdown: [] as { content: string; value: string }[],
  /** For a bank's own workflow, whose search by state offers some. */
  statesDropdown: [] as { content: string; value: string }[],
  custCareNumbersList: [] as { value: string }[],
  contactDetailsResult: [] as { city: string; phNo: string }[],
  /** The next location that the bank names is kept. */
  defaultStateCheck: false,
  currentLocationData: undefined as unknown,
})

/** How the bank is reached. Its numbers come with the app, so that they are there without a connection. */
export class ContactUs extends withValues(values) {
  clearContactUsData(): void {
    Object.assign(this, BY_REGION, { searchParameter: '', regionSearch: '', stateSearch: '' })
  }

  /** @forBanks */
  onRegionClick(): void {
    Object.assign(this, BY_REGION, { searchParameter: '' })
  }

  /** @forBanks */
  onStateClick(): void {
    Object.assign(this, BY_STATE, { searchParameter: '' })
  }

  /** @forBanks */
  getSearchValue(value: string): void {
    this.regionSearch = this.regionClick ? value : ''
    this.stateSearch = this.regionClick ? '' : value
  }

  setDefaultStateData(location: unknown): void {
    if (!this.defaultStateCheck) return
    this.currentLocationData = location
    this.defaultStateCheck = false
  }

  fetchRegionsAndStates(): void {
    const { customerCare = '', regionalOffice = '' } = this.context.root.appVersionDetails.addresses
    this.custCareNumbersList = [{ value: customerCare }]
    this.regionsDropdown = [{ content: CITY, value: CITY }]
    this.contactDetailsResult = [{ city: CITY, phNo: regionalOffice }]
  }

  /** Takes what a search has found. The app has its numbers already, so this is for a bank's extension. */
  searchSuccess(_reply?: EngineReply | ResponseRecord[]): void {}

  /** Searches by an event of the page. @forBanks */
  setEvent(eventName: string): void {
    const { ActionProcessor, Logger } = this.context.services
    ActionProcessor.setEvent(eventName)
      .then(reply => this.searchSuccess(reply?.responsesList))
      .catch(() => Logger.fatal('Error running the state machine'))
  }
}
