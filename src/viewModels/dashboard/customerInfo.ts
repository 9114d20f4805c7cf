import { maybe, nickName, type Read } from '@/utils/connection/blanks'

/** Operative, deposit or loan account. */
export type AccountKind = 'OPR' | 'DEP' | 'LON'

/** An account of one of the sign-in reply's three lists. It is of its list's kind, unless it names another. */
const accountSummaryEntry = (kind: string) => ({
  /** Position in its own list, from "0". */
  accountIndex: '',
  mainAccountType: kind,
  /** What the customer sees: the masked number, perhaps with the currency and the nickname. */
  accountId: '',
  accountType: '',
  subAccountTypeDesc: '',
  /** Amount, a blank, currency code. */
  balance: '',
  currency: '',
  accountNickName: nickName,
})
export type AccountSummaryEntry = Read<ReturnType<typeof accountSummaryEntry>>

const cardEntry = {
  creditCardNo: '',
  index: '',
  amountDue: '',
  dueDate: '',
  accountNickName: nickName,
  accountType: '',
}
export type CardEntry = Read<typeof cardEntry>

/** A profile in whose name a user may bank: their own, or one that is linked to it. */
const relationship = {
  /** A user id, or the id of a company. */
  relationship_id: '',
  relationship_nickname: nickName,
  /** "Y" or "N", in either case. */
  is_relationship_enabled: '',
  /** "RET" for a person, "CRP" for a company. */
  profile_type: '',
}
export type Relationship = Read<typeof relationship>

export const dateFormatting = { Format: '', Separator: '', ServerDate: '' }

export const userAppPreferences = {
  Formatting: {
    date: dateFormatting,
    currency: { code: '', Symbol: '' },
    otherAppParameters: { unreadMailCount: '', segment: '' },
  },
}

/** The first record of the sign-in reply. */
export const customerInfo = {
  customerName: '',
  userType: '',
  Cust_Id: '',
  masterUserID: '',
  /** Date in the customer's own pattern, a blank, the time, a blank, "AM" or "PM". */
  lastLogin: '',
  /** Access codes of the menu entries that the customer may use. */
  MenuOptionList: [''],
  UserAppPrefrences: userAppPreferences,
  operativeAccountsList: [accountSummaryEntry('OPR')],
  depositAccountsList: [accountSummaryEntry('DEP')],
  loanAccountsList: [accountSummaryEntry('LON')],
  ccList: [cardEntry],
  /** Only when there are profiles to choose from. The user's own comes first. */
  relationshipDetails: maybe({ relationshipDetails_rec: [relationship] }),
}
export type CustomerInfo = Read<typeof customerInfo>

/** Where the bank gives no entry of a list an index, its place is the index. */
export const withPlaces = <Name extends string, Entry extends Record<Name, string>>(
  list: Entry[],
  name: Name,
): Entry[] =>
  list.some(entry => entry[name]) ? list : list.map((entry, place) => ({ ...entry, [name]: `${place}` }))
