/*
 * Ties the services for a customer's own UPI addresses, and for payees known by an address, to
 * their handlers. Lists and details are answered at once, while changes go from a preview to a
 * submit under one kind, with a confirm between them for a new payee. Lists and previews read the
 * record through usableUpi, so they refuse customers who are unregistered or blocked.
 */
import type { UpiAccounts } from '../../../src/viewModels/payee/qrCardReplies'
import type { VPAPayee } from '../../../src/viewModels/payee/upi/replies'
import type { Call } from '../adapter'
import { authorises, confirms } from '../authorisation'
import type { Feature } from '../Feature'
import { ownAccounts } from '../ledger'
import type { Sent } from '../sparse'
import { partyAt, usableUpi } from '../upi/upi'
import { addAddressPayee, addressPayee, listAddressPayees, listOwnAddresses } from './addresses'
import {
  askToAddAddressPayee,
  askToCreateAddress,
  askToDeleteAddress,
  askToDeleteAddressPayee,
} from './requests'

/** The accounts that a new address can belong to. */
function listAccounts({ session: { customer } }: Call): Sent<UpiAccounts>[] {
  // Called only for its refusal: without a usable UPI there is no choice of accounts.
  usableUpi(customer)
  return [{ AccountList: ownAccounts(customer) }]
}

function tellPayee({ session: { customer }, fields }: Call): Sent<VPAPayee>[] {
  const { id } = addressPayee(customer, fields.payeeIndex, fields.beneficiaryId)
  // Filtering the finished list keeps each payee's place in it: the second payee comes back alone,
  // but still with vpaPayeeIndex '1'.
  return listAddressPayees(customer).filter(({ beneficiaryId }) => beneficiaryId === id)
}

/** The addresses of a customer, and the payees who are known by theirs. */
export const upiAddresses = {
  adapters: {
    UPIAddressListService: ({ session }) => [{ vpaList: listOwnAddresses(session.customer) }],
    UPIAddressAccountsService: listAccounts,
    UPIAddressPreviewService: askToCreateAddress,
    UPIAddressSubmitService: authorises('createAddress'),
    UPIAddressDeletePreviewService: askToDeleteAddress,
    UPIAddressDeleteSubmitService: authorises('deleteAddress'),

    UPIPayeeListService: ({ session }) => [{ VPAPayeeAccountList: listAddressPayees(session.customer) }],
    UPIPayeeDetailsService: tellPayee,
    UPIPayeePreviewService: askToAddAddressPayee,
    UPIPayeeConfirmService: confirms('addAddressPayee'),
    UPIPayeeSubmitService: authorises('addAddressPayee'),
    UPIPayeeDeletePreviewService: askToDeleteAddressPayee,
    UPIPayeeDeleteSubmitService: authorises('deleteAddressPayee'),
  },
  // Both customers must be enrolled before this runs, as the UPI samples do, because
  // addAddressPayee throws without a usable UPI. It doesn't check nicknames, so 'twins' can have
  // two payees called 'Shop', which askToAddAddressPayee would refuse.
  samples(bank) {
    const ravi = { nickName: 'Ravi', address: 'ravi.kumar@kaverin', name: 'Ravi Kumar' }
    addAddressPayee(bank, bank.customer('everything'), ravi)
    for (const address of ['seedshop@malvera', 'krishna.stores@malvera'])
      addAddressPayee(bank, bank.customer('twins'), {
        nickName: 'Shop',
        address,
        name: partyAt(bank, address).name,
      })
  },
  stubs({ signIn, ask }) {
    signIn('everything')
    const lakshmi = { nickName: 'Lakshmi', address: 'lakshmi.nair@sundel' }
    // Without "as const" the loop variable would be any string instead of one of these service
    // names.
    for (const list of ['UPIAddressListService', 'UPIAddressAccountsService', 'UPIPayeeListService'] as const)
      ask(list)
    ask('UPIAddressPreviewService', { address: 'nisha.workshop', accountIndex: 1 })
    ask('UPIAddressDeletePreviewService', { addressIndex: 1 })
    ask('UPIPayeeDetailsService', { payeeIndex: 0 })
    ask('UPIPayeePreviewService', lakshmi)
    ask('UPIPayeeDeletePreviewService', { payeeIndex: 0 })
  },
} satisfies Feature
