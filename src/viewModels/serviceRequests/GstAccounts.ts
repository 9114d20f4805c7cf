import { firstOf, maybe } from '@/utils/connection/blanks'
import type { ResponseRecord } from '@/utils/connection/messages'
import { subject } from '../subjects'
import { withValues, type ViewModelContext } from '../ViewModel'
import { gstAccounts, gstCustomer, type GstAccounts as Offer } from './aadhaarReplies'

const FIELDS = ['gstinRegistrationGstinNumber', 'gstinAddress', 'gstinEmailId']
const NO_ACCOUNT = { GSTIN_AccountNumber: '', GSTIN_AccountNumberUnmask: '', GSTIN_AccountNickname: '' }

class Gst extends withValues(() => ({ primaryCustID: '' })) {
  /** @forBanks */
  gstINparseinit(records?: ResponseRecord[]): void {
    this.primaryCustID = firstOf(records, maybe(gstCustomer))?.primaryCustId ?? this.primaryCustID
  }

  /** @forBanks */
  resetPageErrors(): void {
    for (const field of FIELDS) delete this.context.root.pageErrorArr[`services.${field}`]
  }

  /** Asks for the accounts, chooses the last one, and leads to the registration. @forBanks */
  async getGSTINAccountDetails(): Promise<void> {
    const { root, page, services } = this.context
    const reply = await services.ActionProcessor.setEvent('onGSTINAccountFetchClick').catch(() => undefined)
    const offer = firstOf(reply, maybe(gstAccounts))
    if (!offer) return
    const { GSTINACCOUNTLIST: accounts } = offer
    Object.assign(root.services, { GSTAcntList: accounts }, NO_ACCOUNT, accounts.at(-1))
    page.setGlobalEvent('onGSTINRegistration')
  }
}

const values = (context: ViewModelContext) => ({
  GST: new Gst(context),
  GSTAcntList: [] as Offer['GSTINACCOUNTLIST'],
  ...NO_ACCOUNT,
})

/** The accounts of a business that is to be registered for the goods and services tax. */
export class GstAccounts extends subject({ values }) {}
