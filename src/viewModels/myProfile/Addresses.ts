import { firstOf, maybe, withKnown } from '@/utils/connection/blanks'
import type { ResponseRecord } from '@/utils/connection/messages'
import { isValidDate } from '@/utils/format/dates'
import { askAbout, openForm } from '../forms'
import { subject } from '../subjects'
import type { ViewModelContext } from '../ViewModel'
import {
  addressDetails,
  addressKinds,
  addressPreview,
  kinds,
  stateList,
  type AddressKind,
  type AddressTab,
} from './addressReplies'
import { UpdateAddressModel } from './updateAddressModel'
import { WrittenDates } from './WrittenDates'

/** The page with all addresses, or that of a single one. */
type AddressForm = 'all' | 'comm' | 'perm'

const values = (context: ViewModelContext) => ({
  updateAddressModel: new UpdateAddressModel(context),
  /** The form holds the addresses, and what the customer has made of them. */
  addressIntialized: false,
  /** The address whose country was chosen last, or that the customer wants to see. */
  activeTab: 'comm' as AddressTab,
  addressForm: 'all' as AddressForm,
})

/** Where the customer lives, works and gets letters. */
export class Addresses extends subject({ values, uses: [WrittenDates] }) {
  /** What was changed stays for those who come back from the confirmation, or from another form. */
  openAddresses(form: AddressForm, records?: ResponseRecord[]): void {
    const { updateAddressModel: model } = this
    this.addressForm = form
    if (form !== 'all') this.activeTab = form
    else if (!model.isBack) this.activeTab = 'comm'
    openForm(model, firstOf(records, maybe(addressDetails)), () => {
      model.resetupdateAddressModel()
      this.addressIntialized = false
      this.initUpdateAddressDetails(records)
    })
  }

  /** Takes the addresses, unless the customer is changing them, or the states of a country that was chosen. */
  initUpdateAddressDetails(records?: ResponseRecord[]): void {
    const { updateAddressModel: model } = this
    const fetched = firstOf(records, stateList)
    if (fetched.stateFetch) return model.takeStates(fetched.activeTab || this.activeTab, fetched.stateArray)
    const details = firstOf(records, maybe(addressDetails))
    if (!details || this.addressIntialized) return
    model.takeAddresses(details)
    for (const kind of kinds) {
      const since = this.parseDate(details[`${kind}AddressSince`])
      model[`${kind}AddressSince`] = isValidDate(since) ? since : ''
    }
    this.addressIntialized = true
  }

  /** Asks for the states of another country. Without them the address stays in the one that it was in. */
  changeCountry(kind: AddressKind, country: string): Promise<void> {
    const { updateAddressModel: model } = this
    const name = `${kind}Country` as const
    const before = model[name]
    model[name] = country
    this.activeTab = addressKinds[kind].tab
    return askAbout(
      this.countryEvent(kind),
      this.context,
      () => model[name],
      reply => {
        if (reply) model.takeStates(addressKinds[kind].tab, firstOf(reply, stateList).stateArray)
        else model[name] = before
      },
    )
  }

  /** One address is always the preferred one: only another takes its place. */
  checkAddressPreference(value: string, index: number): void {
    const { updateAddressModel: model } = this
    model.preferredAddress = value
    model.prefferedAdd = model.prefferedAdd.map((_, at) => at === index)
  }

  /** Makes the form ready to be sent. */
  updateAddressDetail(): void {
    const { updateAddressModel: model } = this
    this.context.root.resetAuthorisation()
    for (const kind of kinds) {
      if (!isValidDate(model[`${kind}AddressSince`])) model[`${kind}AddressSince`] = ''
    }
  }

  initUpdateAddressDetailsConfirm(records?: ResponseRecord[]): void {
    const { updateAddressModel: model } = this
    model.isBack = false
    model.confirmResponse = withKnown(firstOf(records, addressPreview), model.entered)
  }

  /** Leads from one form to another, with all that was changed. */
  showAddress(tab: AddressTab): void {
    this.updateAddressModel.isBack = true
    this.activeTab = tab
  }

  /** Leads from the confirmation to the form that has asked for it, or else to the same address among all. */
  addressFormEvent(): string {
    const own = { all: '', comm: 'onCommAddTabClick', perm: 'onPermanentTabClick' }[this.addressForm]
    return this.context.services.ActionProcessor.isOnPage(own) ? own : 'onPrevServiceClick'
  }

  private countryEvent(kind: AddressKind): string {
    if (this.addressForm !== 'all') return 'onCountrySelect'
    if (kind === 'work') return 'onCountrySelectWork'
    return kind === 'permanent' ? 'onCountrySelectPerm' : 'onCountrySelectComm'
  }
}
