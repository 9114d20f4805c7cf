import { firstOf, maybe, read, type Read } from '@/utils/connection/blanks'
import type { EngineReply } from '@/utils/connection/messages'
import { isValidDate, withoutTime } from '@/utils/format/dates'
import { bold, dateLine, disclaimer, lineBreak, receiptTable, text, title } from '@/utils/pdf/parts'
import { subject } from '../subjects'
import { ECertificates } from './ECertificates'
import { Periods } from './Periods'
import { RequestFields } from './RequestFields'

const depositRequest = {
  FTXN_ID: '',
  /** A time may stand behind each of the dates. */
  REQUEST_DATE: '',
  accountOpenDate: '',
  maturityDate: '',
  /** "PEN", "CLO" or "FAL", or the bank's own words. */
  FORM_REQ_STATE: '',
  customerName: '',
  debitAccountNumber: '',
  fdAccountNo: '',
  fdAmount: '',
  fdDurationYear: '',
  fdDurationMonth: '',
  fdDurationDay: '',
  maturityValue: '',
  InterestRate: '',
}
export type DepositRequest = Read<typeof depositRequest>

const requestList = { fdAccountList: maybe([depositRequest]) }

/** The state as the list, and as the document has it. */
const STATES = {
  PEN: ['FD_STAT_PEN', 'PENDING'],
  CLO: ['FD_STAT_CLO', 'SUCCESS'],
  FAL: ['FD_STAT_FAIL', 'FAILED'],
} as const
const isKnown = (state: string): state is keyof typeof STATES => Object.hasOwn(STATES, state)

const values = () => ({
  /** "1" asks for fixed deposits, "2" for recurring ones. */
  callModeForFdRd: '' as '' | '1' | '2',
  fdAccountList: [] as DepositRequest[],
  /** The request that was chosen, with its dates alone. */
  accMoreDetails: { ...read(depositRequest, {}), reqDate: '', acctOpenDate: '', acctMatDate: '' },
})

/** What became of the deposits that the customer has asked for. */
export class DepositRequests extends subject({ values, uses: [RequestFields, Periods, ECertificates] }) {
  /** Before the list is asked for. An end that is left open is sent empty. Answers whether the period makes sense. */
  beginDepositInquiry(mode: '1' | '2'): boolean {
    this.callModeForFdRd = mode
    this.fdAccountList = []
    for (const end of ['upiTranHisFromDate', 'upiTranHisToDate'] as const) {
      if (!isValidDate(this[end])) this[end] = ''
    }
    const isInOrder = this.validateUPICompMgmtDate(this.upiTranHisFromDate, this.upiTranHisToDate)
    if (!isInOrder) this.context.root.pageErrorArr['services.upiTranHisToDate'] = 'notValid'
    return isInOrder
  }

  /** The way back from the details brings a reply that has no list: the one that is there stays. */
  fdTrackStatusList(reply: EngineReply): void {
    if (this.keepFailure(reply.responsesList?.[0])) return
    this.fdAccountList = firstOf(reply, requestList).fdAccountList ?? this.fdAccountList
  }

  depositRequestState(state: string): string {
    return isKnown(state) ? this.context.root.appLiterals.APP.SERVICES.ON_FDACC[STATES[state][0]] : state
  }

  accShowBottomSheetForFDStatusInquiry(record: unknown): void {
    const request = read(depositRequest, record)
    this.accMoreDetails = {
      ...request,
      reqDate: withoutTime(request.REQUEST_DATE),
      acctOpenDate: withoutTime(request.accountOpenDate),
      acctMatDate: withoutTime(request.maturityDate),
    }
    this.context.page.setEvent('onFDStatusInqDetailsClick')
  }

  convertPDFDownloadForFD(): void {
    const request = this.accMoreDetails
    const { FORM_REQ_STATE: state } = request
    this.savePdf('FD_', () => [
      title('STATUS DETAILS'),
      text(['Request Status :', isKnown(state) ? bold(STATES[state][1]) : state], { align: 'center' }),
      text(['Transaction ID :', bold(request.FTXN_ID)], { align: 'center' }),
      lineBreak(),
      receiptTable([
        ['Customer Name', request.customerName],
        ['Account Open Date', request.acctOpenDate],
        ['Debit Account', request.debitAccountNumber],
        ['Deposit Account', request.fdAccountNo],
        ['Deposit Amount', request.fdAmount],
        ['Deposit Duration Years', request.fdDurationYear],
        ['Deposit Duration Months', request.fdDurationMonth],
        ['Deposit Duration Days', request.fdDurationDay],
        ['Maturity Amount', request.maturityValue],
        ['Maturity Date', request.acctMatDate],
        ['Intrest Rate', request.InterestRate],
      ]),
      dateLine(this.setFormattedDateForPDF(new Date())),
      disclaimer('registration'),
    ])
  }
}
