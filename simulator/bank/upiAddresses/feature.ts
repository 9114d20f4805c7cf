import type { UpiAccounts } from '../../../src/viewModels/payee/qrCardReplies'
import type { Call } from '../adapter'
import { authorises, confirms } from '../authorisation'
import type { Feature } from '../Feature'
import { ownAccounts } from '../ledger'
import type { Sent } from '../sparse'
import { partyAt, usableUpi } from '../upi/upi'
import {
  addAddressPayee,
  addressPayee,
  describePayee,
  listAddressPayees,
  listOwnAddresses,
} from './addresses'
import {
  askToAddAddressPayee,
  askToCreateAddress,
  askToDeleteAddress,
  askToDeleteAddressPayee,
  checkNewPayee,
} from './requests'

/** The accounts that a new address can belong to. */
function listAccounts({ session: { customer } }: Call): Sent<UpiAccounts>[] {
  usableUpi(customer)
  return [{ AccountList: ownAccounts(customer) }]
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
    UPIPayeeDetailsService: ({ session, fields }) => [
      describePayee(addressPayee(session.customer, fields.payeeIndex)),
    ],
    UPIPayeeCheckService: checkNewPayee,
    UPIPayeePreviewService: askToAddAddressPayee,
    UPIPayeeConfirmService: confirms('addAddressPayee'),
    UPIPayeeSubmitService: authorises('addAddressPayee'),
    UPIPayeeDeletePreviewService: askToDeleteAddressPayee,
    UPIPayeeDeleteSubmitService: authorises('deleteAddressPayee'),
  },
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
  stubs({ bank, signIn, ask }) {
    signIn('everything')
    const [payee] = usableUpi(bank.customer('everything')).payees
    const lakshmi = { nickName: 'Lakshmi', address: 'lakshmi.nair@sundel' }
    for (const list of ['UPIAddressListService', 'UPIAddressAccountsService', 'UPIPayeeListService'] as const)
      ask(list)
    ask('UPIAddressPreviewService', { address: 'nisha.workshop', accountIndex: 1 })
    ask('UPIAddressDeletePreviewService', { addressIndex: 'nisha.workshop@dravelin' })
    ask('UPIPayeeDetailsService', { payeeIndex: payee!.id })
    ask('UPIPayeeCheckService', lakshmi)
    ask('UPIPayeePreviewService', lakshmi)
    ask('UPIPayeeDeletePreviewService', { payeeIndex: payee!.id })
  },
} satisfies Feature
