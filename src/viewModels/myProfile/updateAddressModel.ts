import type { ChosenDate } from '@/utils/format/dates'
import { joined } from '@/utils/format/names'
import { subject } from '../subjects'
import {
  addressKinds,
  addressParts,
  addressPreview,
  kinds,
  noAddresses,
  type AddressDetails,
  type AddressKind,
  type AddressPreview,
  type Choice,
} from './addressReplies'

const blank = () => ({
  preferredAddress: '',
  firstName: '',
  lastName: '',
  ...noAddresses(),
  /** Since when the customer has been there. */
  workAddressSince: '' as ChosenDate,
  communicationAddressSince: '' as ChosenDate,
  permanentAddressSince: '' as ChosenDate,
  cocdCountryCodes: [] as Choice[],
})

const values = () => ({
  ...blank(),
  /** Which address is the preferred one: work, communication, permanent. */
  prefferedAdd: [false, false, false],
  StateCodeWork: [] as Choice[],
  StateCodeComm: [] as Choice[],
  StateCodePerm: [] as Choice[],
  confirmResponse: addressPreview,
  isBack: false,
  // For a bank's own workflow.
  responseText: [] as string[],
  transactionPwD: '',
})

/** The form for all addresses of the customer, whose name they share. */
export class UpdateAddressModel extends subject({ values }) {
  get auth(): string {
    return this.confirmResponse.auth
  }

  resetupdateAddressModel(): void {
    Object.assign(this, blank())
  }

  takeAddresses(details: AddressDetails): void {
    const { preferredAddress, firstName, lastName, cocdArrayCountry } = details
    const names = Object.keys(noAddresses()) as (keyof ReturnType<typeof noAddresses>)[]
    for (const name of names) this[name] = details[name]
    Object.assign(this, {
      preferredAddress,
      firstName,
      lastName,
      cocdCountryCodes: cocdArrayCountry,
      StateCodeWork: details.stateArray,
      StateCodeComm: details.stateArrayComm,
      StateCodePerm: details.stateArrayPerm,
      prefferedAdd: ['Work', 'Mailing', 'Home'].map(address => address === preferredAddress),
    })
  }

  /** What was entered for another country no longer fits. */
  takeStates(tab: string, states: Choice[]): void {
    const kind = kinds.find(one => addressKinds[one].tab === tab)
    if (!kind) return
    this[addressKinds[kind].states] = states
    this[`${kind}State`] = this[`${kind}City`] = this[`${kind}PostalCode`] = ''
    this[`${kind}AddressSince`] = ''
  }

  /** What must be complete: the preferred address, and any that is begun. */
  get isAsked() {
    const asked = {
      work: false,
      workState: false,
      communication: false,
      communicationState: false,
      permanent: false,
      permanentState: false,
    }
    for (const kind of kinds) {
      const { preference, states } = addressKinds[kind]
      asked[kind] = this.preferredAddress === preference || this.isBegun(kind)
      asked[`${kind}State`] = asked[kind] && this[states].length > 0
    }
    return asked
  }

  /** The addresses as they go to the bank. */
  get entered(): Partial<AddressPreview> {
    const entered: Partial<AddressPreview> = { name: joined(' ', this.firstName, this.lastName) }
    for (const kind of kinds.filter(one => this.isAsked[one])) {
      for (const part of addressParts) entered[`${kind}${part}`] = this[`${kind}${part}`]
      entered[`${kind}AddressSince`] = this.context.root.myProfile.setFormatedDate(
        this[`${kind}AddressSince`],
      )
    }
    return entered
  }

  /** A country alone is no address. */
  private isBegun(kind: AddressKind): boolean {
    return [
      this[`${kind}AddressLineOne`],
      this[`${kind}AddressLineTwo`],
      this[`${kind}AddressLineThree`],
      this[`${kind}City`],
      this[`${kind}PostalCode`],
    ].some(Boolean)
  }
}
