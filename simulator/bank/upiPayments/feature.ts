import type { CheckedParty, PaymentEnds } from '../../../src/viewModels/payee/upi/replies'
import type { Call } from '../adapter'
import { authorises, confirms } from '../authorisation'
import type { Feature } from '../Feature'
import type { Sent } from '../sparse'
import { nameParty, partyAt } from '../upi/upi'
import { listAddressPayees, listOwnAddresses } from '../upiAddresses/addresses'
import { beginAsking } from '../upiRequests/asking'
import { askToPay } from './payments'

/** From where and to whom a customer can send money, and of whom they can ask it. */
function listEnds(call: Call): Sent<PaymentEnds>[] {
  const { customer } = call.session
  return [{ vpaList: listOwnAddresses(customer), VPAPayeeAccountList: listAddressPayees(customer) }]
}

/** From where a customer can pay somebody whose address was typed, and who that is. */
function listEndsFor(call: Call): Sent<PaymentEnds & CheckedParty>[] {
  beginAsking(call.session)
  const party = nameParty(partyAt(call.bank, call.fields.address))
  return listEnds(call).map(ends => ({ ...ends, ...party }))
}

/** Money that customers send by UPI. */
export const upiPayments = {
  adapters: {
    UPIPaymentEndsService: listEnds,
    UPIPayeeNameService: listEndsFor,
    UPIPaymentPreviewService: askToPay,
    UPIPaymentConfirmService: confirms('payByUpi'),
    UPIPaymentSubmitService: authorises('payByUpi'),
  },
  stubs({ signIn, ask }) {
    signIn('everything')
    const payment = { fromIndex: 0, toAddress: 'seedshop@malvera', amount: '250', remarks: 'Seeds' }
    ask('UPIPaymentEndsService')
    ask('UPIPayeeNameService', { address: payment.toAddress })
    ask('UPIPaymentPreviewService', payment)
  },
} satisfies Feature
