/*
 * Connects the address functions to the adapters that the app calls. A change takes two calls: the
 * preview reads the form and asks for authorisation, and the submission authorises what was
 * previewed under the same kind. The lists of addresses and states change nothing.
 */
import type { StateList } from '../../../src/viewModels/myProfile/addressReplies'
import type { Call } from '../adapter'
import { askToAuthorise, authorises } from '../authorisation'
import type { Feature } from '../Feature'
import type { Sent } from '../sparse'
import { changeAddresses, describeChanges, readChanges, showAddresses } from './addresses'
import { choicesOf, countryNamed } from './states'

function askToChange(call: Call) {
  const { customer } = call.session
  const { changes, preview } = readChanges(call)
  return askToAuthorise(
    call,
    {
      kind: 'changeAddresses',
      auth: 'SMS OTP',
      matter: { type: 'SR', title: 'Addresses', rows: describeChanges(changes) },
      // Uses the changes worked out at the preview, not the fields of a later call. A company's
      // approvers may let this run long after that.
      carryOut() {
        changeAddresses(customer, changes)
        return 'Your addresses are changed.'
      },
      answer: successMessage => [{ successMessage }],
    },
    preview,
  )
}

/** Where customers live, work and get letters. */
export const addresses = {
  adapters: {
    AddressListService: showAddresses,
    // Refuses a country that isn't listed, and hands activeTab back as it came.
    AddressStatesService: ({ fields: { country, activeTab } }): Sent<StateList>[] => [
      { stateFetch: 'Y', activeTab, stateArray: choicesOf(countryNamed(country)) },
    ],
    AddressPreviewService: askToChange,
    AddressSubmitService: authorises('changeAddresses'),
  },
  stubs({ ask }) {
    ask('AddressStatesService', { country: 'ES', activeTab: 'work' })
    // The preview reads all three addresses, so the sample starts from what is on file and adds a
    // work address.
    const [onFile] = ask('AddressListService')
    ask('AddressPreviewService', {
      ...onFile,
      workAddressLineOne: '3 Canal Road',
      workCity: 'Ottapalam',
      workPostalCode: '679101',
      workState: '17',
      workCountry: 'IN',
      workAddressSince: '04/01/2019',
    })
  },
} satisfies Feature
