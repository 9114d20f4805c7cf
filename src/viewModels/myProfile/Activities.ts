import { firstOf, maybe } from '@/utils/connection/blanks'
import type { ResponseRecord } from '@/utils/connection/messages'
import { tellsOfError } from '@/utils/connection/records'
import { dayParts, type ChosenDate } from '@/utils/format/dates'
import { joined } from '@/utils/format/names'
import { checkPeriod } from '../forms'
import { later, subject } from '../subjects'
import { activityList, activitySearch, type Activity, type ActivitySearch } from './activityReplies'

/** How many days back a search begins. */
const PERIOD = 5

/** Stands for all channels, whose activities are then shown in groups. */
const ALL_CHANNELS = ' '

/** A day as it is sent. The parts are empty while it is none. */
function fromParts(day: unknown) {
  const { date, month, year } = dayParts(day)
  return { fromDay: date, fromMonth: month, fromYear: year }
}
function toParts(day: unknown) {
  const { date, month, year } = dayParts(day)
  return { toDay: date, toMonth: month, toYear: year }
}

const values = () => {
  const [from, to] = [new Date(), new Date()]
  from.setDate(to.getDate() - PERIOD)
  return {
    /** The code of the channel that is searched. */
    channel: '',
    /** "N" while a search is asked for: the list that comes next is what it has found. */
    isDays: 'Y',
    /** The customer comes back to the list, which stays as it was. */
    isBack: false,
    activityList: [] as Activity[],
    /** The list is what a search has found. */
    isSearch: false,
    /** The list was asked for all channels. */
    isGrouped: false,
    channels: [] as ActivitySearch['channelList'],
    fromDate: from as ChosenDate,
    toDate: to as ChosenDate,
    ...fromParts(from),
    ...toParts(to),
    /** The days that the list is of. */
    displayFromDate: '',
    displayToDate: '',
    /** The activity whose details are shown. */
    activityDetails: later<Activity>(),
  }
}

/** What the customer has done, and the search for it. */
export class ActivityModel extends subject({ values }) {
  parseFromDate(): void {
    Object.assign(this, fromParts(this.fromDate))
  }

  parseToDate(): void {
    Object.assign(this, toParts(this.toDate))
  }

  /** Sends the search, unless its period is none: then the customer is told. */
  search(): void {
    if (!checkPeriod(this.context, this.fromDate, this.toDate, Infinity)) return
    this.parseFromDate()
    this.parseToDate()
    this.isDays = 'N'
    this.context.page.setEvent('onServiceSearchClick')
    // Its validation may have stopped it.
    if (!this.context.root.isBusy()) this.isDays = 'Y'
  }

  /** For the search page, whose form begins empty. */
  responseInit(record?: ResponseRecord): void {
    const offer = firstOf(record && [record], maybe(activitySearch))
    if (!offer) return
    this.channels = offer.channelList
    this.fromDate = this.toDate = this.channel = ''
  }

  /** For the page with the list. */
  responseContinue(record?: ResponseRecord): void {
    const isSearch = this.isDays === 'N'
    this.isDays = 'Y'
    if (tellsOfError(record) || record?.channelList) return
    const { myProfile } = this.context.root
    this.activityList = firstOf(record && [record], activityList).selfAuditList
    this.isSearch = isSearch
    this.isGrouped = this.isSearch && this.channel === ALL_CHANNELS
    this.displayFromDate = myProfile.setFormatedDate(this.fromDate)
    this.displayToDate = myProfile.setFormatedDate(this.toDate)
  }

  /** When it was done: "08:00, 11-03-2025". */
  momentOf({ selfAuditRecordTime, date }: Activity): string {
    return joined(', ', selfAuditRecordTime, this.context.root.displayDate(date))
  }

  /** Each activity once: those of internet banking stand below the others. */
  get byChannel(): { others: Activity[]; internet: Activity[] } {
    const isInternet = ({ selfAuditChannel }: Activity) => /internet/i.test(selfAuditChannel)
    return {
      others: this.activityList.filter(activity => !isInternet(activity)),
      internet: this.activityList.filter(isInternet),
    }
  }
}

export class Activities extends subject({
  values: context => ({ activityModel: new ActivityModel(context) }),
}) {}
