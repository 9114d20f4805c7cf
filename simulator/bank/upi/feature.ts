/*
 * Ties the UPI membership services to their handlers and sets up sample members. A preview service
 * checks and prepares a change, and a submit service carries it out. Both must use the same kind,
 * such as 'blockUpi', here and in the request that membership.ts builds.
 */
import { authorises, confirms } from '../authorisation'
import type { Feature } from '../Feature'
import { askToBlock, askToLeave, askToRegister, tellMobile, tellStatus } from './membership'
import { addAddress, enrolForUpi, HANDLE } from './upi'

export const upi = {
  adapters: {
    UPIStatusService: tellStatus,
    UPIMobileService: tellMobile,
    UPIRegisterPreviewService: askToRegister,
    UPIRegisterConfirmService: confirms('registerForUpi'),
    UPIRegisterSubmitService: authorises('registerForUpi'),
    UPIBlockPreviewService: askToBlock,
    UPIBlockSubmitService: authorises('blockUpi'),
    UPILeavePreviewService: askToLeave,
    UPILeaveSubmitService: authorises('leaveUpi'),
  },
  accessCodes: ['UPI'],
  tellingMembers: ['IS_BLOCKED'],
  samples(bank) {
    enrolForUpi(bank, bank.customer('everything'), `nisha${HANDLE}`)
    const twins = bank.customer('twins')
    enrolForUpi(bank, twins, `farid${HANDLE}`)
    addAddress(bank, twins, `farid.khan${HANDLE}`, twins.accounts[1]!)
  },
  stubs({ signIn, ask }) {
    // Comes before the sign-in, because the samples register 'everything' and askToRegister
    // refuses whoever is registered already.
    ask('UPIRegisterPreviewService')
    signIn('everything')
    ask('UPIStatusService')
    for (const mode of [1, 2]) ask('UPIBlockPreviewService', { mode })
    ask('UPILeavePreviewService')
  },
} satisfies Feature
