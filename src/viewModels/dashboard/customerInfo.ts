import type { ResponseRecord } from '@/utils/connection/messages'

/** Operative, deposit or loan account. */
export type AccountKind = 'OPR' | 'DEP' | 'LON'

/** One account of the three lists of the sign-in reply. */
export interface AccountSummaryEntry {
  /** Position in its own list, from "0". */
  accountIndex: string
  mainAccountType: AccountKind
  /** What the customer sees: the masked number, perhaps with the currency and the nickname. */
  accountId: string
  accountType: string
  subAccountTypeDesc: string
  /** Amount, a blank, currency code. */
  balance: string
  currency: string
  accountNickName: string
}

export interface CardEntry {
  creditCardNo: string
  index: string
  amountDue: string
  dueDate: string
  accountNickName: string
  accountType: string
}

/** A profile in whose name a user may bank: their own, or one that is linked to it. */
export interface Relationship {
  /** A user id, or the id of a company. */
  relationship_id: string
  relationship_nickname: string
  /** "Y" or "N", in either case. */
  is_relationship_enabled: string
  profile_type: 'RET' | 'CRP'
}

export interface UserAppPreferences {
  Formatting: {
    date: { Format: string; Separator: string; ServerDate?: string; Type?: string; TimeZone?: string }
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
  MenuOptionList?: string[]
  UserAppPrefrences: UserAppPreferences
  operativeAccountsList?: AccountSummaryEntry[]
  depositAccountsList?: AccountSummaryEntry[]
  loanAccountsList?: AccountSummaryEntry[]
  ccList?: CardEntry[]
  /** Only when there are profiles to choose from. The user's own comes first. */
  relationshipDetails?: { relationshipDetails_rec?: Relationship[] }
}
