import type { SuccessRecord } from '../../../src/viewModels/payee/replies'
import type { UpiStatusRecord } from '../../../src/viewModels/payee/upi/replies'
import type { Call } from '../adapter'
import { askToAuthorise, authorises } from '../authorisation'
import type { Feature } from '../Feature'
import type { Sent } from '../sparse'
import { HANDLE, upiOf, usableUpi } from './upi'

/** Anything but a "B" is sent empty for a customer whose UPI can be used. */
const tellStatus = ({ session: { customer } }: Call): Sent<UpiStatusRecord>[] => {
  const { isRegistered, isBlocked } = upiOf(customer)
  return [{ ALREADY_REGISTERED: isRegistered ? 'Y' : 'N', IS_BLOCKED: isBlocked ? 'B' : '' }]
}

/** Who leaves has no address any more. What others have saved of one leads nowhere. */
function askToLeave(call: Call) {
  const upi = usableUpi(call.session.customer)
  return askToAuthorise(
    call,
    {
      kind: 'leaveUpi',
      auth: 'Transaction Password',
      matter: 'Leaving UPI',
      carryOut() {
        Object.assign(upi, { isRegistered: false, addresses: [], payees: [] })
        return 'You have left UPI. Your UPI addresses no longer work.'
      },
      answer: (SuccessMsg): Sent<SuccessRecord>[] => [{ SuccessMsg }],
    },
    {},
  )
}

export const upi = {
  adapters: {
    UPIStatusService: tellStatus,
    UPILeavePreviewService: askToLeave,
    UPILeaveSubmitService: authorises('leaveUpi'),
  },
  accessCodes: ['UPI'],
  samples(bank) {
    const nisha = bank.customer('everything')
    const [household] = nisha.accounts
    Object.assign(upiOf(nisha), {
      isRegistered: true,
      addresses: [{ id: `nisha${HANDLE}`, account: household!, channel: 'Mobile app' }],
    })
  },
  stubs({ signIn, ask }) {
    signIn('everything')
    ask('UPILeavePreviewService')
  },
} satisfies Feature
