import { PDFGenerator } from '@/plugins/native'
import { currencyOfAccount } from '@/utils/accounts/numbers'
import { firstOf, maybe, needed, read, type Read } from '@/utils/connection/blanks'
import type { EngineReply, ResponseRecord } from '@/utils/connection/messages'
import { splitMoney } from '@/utils/format/amounts'
import { withoutTime, type ChosenDate } from '@/utils/format/dates'
import { fromDateParts, noPeriodParts, toDateParts } from '@/utils/format/periodParts'
import { checkPeriod } from './forms'
import { withValues } from './ViewModel'

const account = { accountIdValue: needed(''), accountNameValue: '' }
const offer = { accountDetailsJson: maybe({ accountsList: [account] }) }
export type StatementAccounts = Read<typeof offer>

const statementFile = { fileName: '', fileObjectID: needed(''), File_Name: '' }
export type StatementFile = Read<typeof statementFile>

const fileList = { estatementsList: [statementFile] }
export type StatementFiles = Read<typeof fileList>

const openedFile = {
  fileName: '',
  /** A PDF in Base64 text. */
  fileData: '',
}
export type OpenedFile = Read<typeof openedFile>

const passbookLine = {
  /** A time may stand behind the date. */
  date: '',
  amount: '',
  /** The currency and the balance, with a bar between them. */
  runningBalance: '',
  remarks: '',
  amountType: '',
}
/** Whose passbook it is, and of which branch. */
const holder = {
  branchName: '',
  branchAddress: '',
  city: '',
  pin: '',
  ifscCode: '',
  customerName: '',
  customerAddress: '',
  customerCity: '',
  customerPin: '',
  nominee: '',
}
const passbook = { transactionList: maybe([passbookLine]), ...holder }
export type Passbook = Read<typeof passbook>

const holderOf = ({ city, pin, ifscCode, ...others }: typeof holder) => ({
  branchName: others.branchName,
  branchAddress: others.branchAddress,
  branchCity: city,
  branchPin: pin,
  branchIfscCode: ifscCode,
  customerName: others.customerName,
  customerAddress: others.customerAddress,
  customerCity: others.customerCity,
  customerPin: others.customerPin,
  nominee: others.nominee,
})

type Reply = EngineReply | ResponseRecord[]

const values = () => ({
  accountList: [] as Read<typeof account>[],
  selectedAccount: '',
  selectedFromDate: '' as ChosenDate,
  selectedToDate: '' as ChosenDate,
  ...noPeriodParts(),

  /** The form shows the files that it has found. */
  isBack: false,
  estatementsList: [] as StatementFile[],
  /** The chosen file's, and until one is chosen the first one's. */
  objectId: '',
  actualFileName: '',
  /** The name under which the bank keeps the first file. */
  fileName: '',
  /** Which files can be opened, with commas between them. */
  allowedFileExt: 'pdf',
  /** The customer waits for a file. */
  isDownloadRequest: false,

  /** For a bank's own workflow, as the reply of the passbook names them. */
  ...holderOf(holder),

  transSearchList: [] as (Read<typeof passbookLine> & { currency: string })[],
  /** The file that the bank has made of the passbook. */
  estatementFileName: '',
})

/** What was booked on an account in a period: line by line, or as the files that the bank writes of each month. */
export class EStatements extends withValues(values) {
  get allowedFileArr(): string[] {
    return this.allowedFileExt.split(',')
  }

  /** The name of the chosen account. */
  get selectedAccountValue(): string {
    return this.accountList.find(one => one.accountIdValue === this.selectedAccount)?.accountNameValue ?? ''
  }

  /** Begins anew. A reply without accounts, or with the files of a search, leads back to the form, which stays as it was left. */
  getEStatementsInitResponse(reply?: Reply): void {
    const { accountDetailsJson, estatementsList } = firstOf(reply, { ...offer, estatementsList: maybe([]) })
    if (!accountDetailsJson) return
    if (!this.isBack || !estatementsList) Object.assign(this, values())
    this.accountList = accountDetailsJson.accountsList
  }

  selectFromDate(): void {
    Object.assign(this, fromDateParts(this.selectedFromDate))
  }

  selectToDate(): void {
    Object.assign(this, toDateParts(this.selectedToDate))
  }

  /** Tells what is wrong with a period. */
  validateMPassbookDate(from: unknown, to: unknown): boolean {
    return checkPeriod(this.context, from, to)
  }

  /**
   * Before the passbook or its files are asked for. Answers whether the period may be used. Only the passbook itself needs
   * both dates: of files, the workflow says what must be there.
   */
  beginSearch(wantsFiles: boolean): boolean {
    const isMissing = (name: keyof this) => ['', 'null'].includes(String(this[name]))
    const dates = ['selectedFromDate', 'selectedToDate'] as const
    if (!wantsFiles && dates.some(isMissing)) {
      const missing = ['selectedAccount' as const, ...dates].filter(isMissing)
      return !this.context.root.refuseMissing(missing.map(name => `eStatements.${name}`))
    }
    this.selectFromDate()
    this.selectToDate()
    if (!this.validateMPassbookDate(this.selectedFromDate, this.selectedToDate)) return false
    this.isBack = wantsFiles
    this.transSearchList = []
    this.estatementsList = []
    return true
  }

  /** Keeps a list of files, or opens the one that was asked for. @forBanks */
  getEStatementsGoResponse(reply?: Reply, action?: 'share'): void {
    if (this.isDownloadRequest) this.takeFile(reply, action)
    else this.takeFileList(reply)
  }

  /** A file that has come leads back to the list that it was chosen from, as a refusal does. */
  takeFileList(reply?: Reply): void {
    const told = firstOf(reply, maybe({ ...fileList, fileData: '' }))
    if (!told || told.fileData) return
    this.estatementsList = told.estatementsList
    const first = read(statementFile, this.estatementsList[0])
    this.objectId = first.fileObjectID
    this.fileName = first.File_Name
    this.actualFileName = first.fileName
  }

  /** The event that fetches the chosen file. There is none when the app can't open its kind. */
  checkExt(): '' | 'downloadStatements' {
    const extension = this.actualFileName.split('.').at(-1)!
    if (this.allowedFileArr.includes(extension)) return 'downloadStatements'
    const { root } = this.context
    root.showAlertReturnSamePage(root.appLiterals.APP.ESTATEMENTS.VAL_ERROR.FILE_TYPE_NOT_SUPPORTED)
    return ''
  }

  chooseFile({ fileName, fileObjectID }: StatementFile): void {
    this.actualFileName = fileName
    this.objectId = fileObjectID
    if (!this.checkExt()) return
    this.isDownloadRequest = true
    // The list stays the page's reply.
    this.context.page.setEvent('downloadStatements|root.eStatements.takeFile', undefined, false)
  }

  /** A file has come. Who has gone on meanwhile waits for none. */
  takeFile(reply?: Reply, action?: 'share'): void {
    if (this.isDownloadRequest) this.openFile(reply, action)
    this.isDownloadRequest = false
  }

  /** Both amounts of a line are in the currency of the account, which either may name. */
  private currencyOf({ amount, runningBalance }: Read<typeof passbookLine>): string {
    const named = splitMoney(amount).currency || splitMoney(runningBalance).currency
    const { fields, appVersionDetails } = this.context.root
    return (
      named || currencyOfAccount(fields.customerInfo, this.selectedAccountValue) || appVersionDetails.currency
    )
  }

  /** The way back brings a reply without lines: those that are there stay. */
  parseResponse(record: unknown): void {
    const { transactionList, ...told } = read(passbook, record)
    if (!transactionList) return
    Object.assign(this, holderOf(told))
    this.transSearchList = transactionList.map(line => {
      const [whole = '', balance = whole] = line.runningBalance.split('|')
      const date = withoutTime(line.date)
      return { ...line, date, runningBalance: balance, currency: this.currencyOf(line) }
    })
  }

  getEstatementFileName(reply?: Reply): void {
    this.estatementFileName = firstOf(reply, openedFile).fileName
  }

  /** The file of the passbook has come with its name. */
  sharePassbook(reply: Reply): void {
    this.actualFileName = this.estatementFileName
    this.objectId = ''
    this.openFile(reply, 'share')
  }

  private openFile(reply?: Reply, action?: 'share'): void {
    const file = firstOf(reply, maybe(openedFile))
    if (!file) return
    const { root, services } = this.context
    const fail = () => root.showAlertReturnSamePage(root.appLiterals.APP.ESTATEMENTS.DOWNLOAD_PAGE.NOT_OPENED)
    const name = this.actualFileName || 'test.pdf'
    PDFGenerator(() => {}, fail, file.fileData, name, root.MBLocale, services.MBaaS, action)
  }
}
