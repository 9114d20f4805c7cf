import { subject } from '../subjects'
import { circlemaster, dthlist, operatorCodes, serviceProvider } from './rechargeCodes'

const noOperator = () => ({
  /** A `serviceProviderValue`, or the `Billarid` of satellite television. */
  selectedServiceProvider: '',
  /** A `circle_id`. */
  selectedCircle: '',
  /** The number that was looked up last, and what that has filled in. */
  lookedUp: { mobileNumber: '', selectedServiceProvider: '', selectedCircle: '' },
})

/** With whom a phone or a satellite dish is recharged. */
export class Operators extends subject({ values: noOperator }) {
  readonly serviceProvider = serviceProvider
  readonly circlemaster = circlemaster
  readonly dthlist = dthlist
  /** What the request says of the two kinds. */
  readonly BillerCategory = '000010'
  readonly BillerCategoryDTH = '000011'

  /** The chosen operator. */
  get SelectedBillerId1() {
    return serviceProvider.filter(one => one.serviceProviderValue === this.selectedServiceProvider)
  }

  /** The places of the chosen circle. */
  get SelectedBillerId2() {
    return circlemaster.filter(one => one.circle_id === this.selectedCircle)
  }

  /** "AIRTEL PREPAID-2818-Kolkata-12", as the network of the operators writes it. Empty until both are chosen. */
  SelectedBillerId(): string {
    const [operator] = this.SelectedBillerId1
    const [place] = this.SelectedBillerId2
    if (!operator || !place) return ''
    const { serviceProviderDesc, serviceProviderValue } = operator
    return [serviceProviderDesc, serviceProviderValue, place.city_desc, place.circle_id].join('-')
  }

  /** "AIRTELPRE" */
  selectedServiceProviderVal(): string {
    return this.SelectedBillerId1[0]?.serviceProviderId ?? ''
  }

  /** Both as documents name them. */
  get rechargeBiller() {
    return { id: this.SelectedBillerId(), operator: this.selectedServiceProviderVal() }
  }

  /** The chosen operator of satellite television. */
  get subsTxt(): string {
    return dthlist.find(one => one.Billarid === this.selectedServiceProvider)?.operator ?? ''
  }

  protected clearOperator(): void {
    Object.assign(this, noOperator())
  }

  /** What the last look-up has filled in says nothing about another number. What the customer has chosen stays. */
  protected beginLookUp(mobileNumber: string): void {
    for (const field of ['selectedServiceProvider', 'selectedCircle'] as const)
      if (this[field] === this.lookedUp[field]) this[field] = ''
    this.lookedUp = { ...noOperator().lookedUp, mobileNumber }
  }

  /** Fills in what the bank knows of a number, where nothing is chosen yet. */
  protected takeLookUp({ operatorName, circleName }: Record<'operatorName' | 'circleName', string>): void {
    const found = {
      selectedServiceProvider: operatorCodes.get(operatorName) ?? '',
      selectedCircle: circlemaster.find(one => one.city_desc === circleName)?.circle_id ?? '',
    }
    for (const field of ['selectedServiceProvider', 'selectedCircle'] as const)
      if (!this[field]) this[field] = this.lookedUp[field] = found[field]
  }
}
