/*
 * Connects the service names for asking by UPI, and for answering such requests, to their
 * functions. It also gives the bank two open requests to show, and runs example calls for both
 * sides. The names passed to authorises must equal the kind that the matching preview sets.
 */
import dayjs from 'dayjs'
import { authorises } from '../authorisation'
import type { Feature } from '../Feature'
import { paise } from '../money'
import { collectRequestsOf, HANDLE, nextNumbers, partyAt } from '../upi/upi'
import { askForMoney, checkWish } from './asking'
import { askToPay, askToReject, checkRequest, listRequests } from './answering'

export const upiRequests = {
  adapters: {
    UPICollectCheckService: checkWish,
    UPICollectSubmitService: askForMoney,

    UPIRequestsService: listRequests,
    UPIRequestCheckService: checkRequest,
    UPIRequestApprovePreviewService: askToPay,
    UPIRequestApproveSubmitService: authorises('payUpiRequest'),
    UPIRequestRejectPreviewService: askToReject,
    UPIRequestRejectSubmitService: authorises('rejectUpiRequest'),
  },
  optionalMembers: ['requesterName'],
  samples(bank) {
    const payer = partyAt(bank, `nisha${HANDLE}`)
    // No answer is set, so the samples count as open until their day has passed.
    const ask = (from: string, amount: string, remarks: string, days: number) =>
      collectRequestsOf(bank).push({
        ...nextNumbers(bank),
        payer,
        payee: partyAt(bank, from),
        amount: paise(amount),
        remarks,
        expires: dayjs().add(days, 'day').toDate(),
      })
    ask('seedshop@malvera', '640.00', 'Tomato seeds', 10)
    // Added last, so it comes first in the list and is what position 0 means in the example calls.
    ask('lakshmi.nair@sundel', '250.00', 'Bus to Palakkad', 3)
  },
  stubs({ signIn, ask }) {
    signIn('everything')
    const wish = {
      toIndex: 0,
      fromAddress: 'ravi.kumar@kaverin',
      amount: '120.50',
      remarks: 'Bus',
      expiryDate: dayjs().format('YYYY-MM-DD'),
    }
    // The check comes before the submission, as it would refuse the wish once that is stored.
    ask('UPICollectCheckService', wish)
    ask('UPICollectSubmitService', wish)

    ask('UPIRequestsService')
    const reqIndex = 0
    // Position 0 fits all three calls, because checks and previews leave the request unanswered.
    for (const adapter of [
      'UPIRequestCheckService',
      'UPIRequestApprovePreviewService',
      'UPIRequestRejectPreviewService',
    ] as const)
      ask(adapter, { reqIndex })
  },
} satisfies Feature
