import dayjs from 'dayjs'
import { authorises } from '../authorisation'
import type { Feature } from '../Feature'
import { paise } from '../money'
import { collectRequestsOf, HANDLE, nextNumbers, partyAt } from '../upi/upi'
import { askToPay, askToReject, checkRequest, listRequests } from './answering'

export const upiRequests = {
  adapters: {
    UPIRequestsService: listRequests,
    UPIRequestCheckService: checkRequest,
    UPIRequestApprovePreviewService: askToPay,
    UPIRequestApproveSubmitService: authorises('payUpiRequest'),
    UPIRequestRejectPreviewService: askToReject,
    UPIRequestRejectSubmitService: authorises('rejectUpiRequest'),
  },
  samples(bank) {
    const payer = partyAt(bank, `nisha${HANDLE}`)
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
    ask('lakshmi.nair@sundel', '250.00', 'Bus to Palakkad', 3)
  },
  stubs({ signIn, ask }) {
    signIn('everything')
    ask('UPIRequestsService')
    const reqIndex = 0
    ask('UPIRequestCheckService', { reqIndex })
    ask('UPIRequestApprovePreviewService', { reqIndex })
    ask('UPIRequestRejectPreviewService', { reqIndex: 1 })
  },
} satisfies Feature
