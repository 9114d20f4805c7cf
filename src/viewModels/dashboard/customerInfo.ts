import type { ResponseRecord } from '@/utils/connection/messages'

/** One account of the three lists of the sign-in reply. */
export interface AccountSummaryEntry {
  /** Position in its own list, from "0". */
  accountIndex: string
  /** Operative, deposit or loan account. */
  mainAccountType: 'OPR' | 'DEP' | 'LON'
  /** What the customer sees: the masked number, the currency and the nickname. */
  accountId: string
  accountType: string
  subAccountTypeDesc: string
  /** Amount, a blank, currency code. */
  balance: string
  currency: string
  accountNickName: string
}

export interface UserAppPreferences {
  Formatting: {
    date: { Format: string; Separator: string; ServerDate: string; Type?: string; TimeZone?: string }
    currency: { code: string; Symbol?: string }
    otherAppParameters: { unreadMailCount: string; segment: string }
    language?: { code: string; isRTL: string; displayText: string }
  }
}

/** The first record of the sign-in reply. */
export interface CustomerInfo extends ResponseRecord {
  customerName: string
  userType: string
  Cust_Id: string
  masterUserID: string
  /** Date in the customer's own pattern, a blank, the time, a blank, "AM" or "PM". */
  lastLogin: string
  /** Access codes of the menu entries that the customer may use. */
  MenuOptionList: string[]
  UserAppPrefrences: UserAppPreferences
  operativeAccountsList?: AccountSummaryEntry[]
  depositAccountsList?: AccountSummaryEntry[]
  loanAccountsList?: AccountSummaryEntry[]
}
