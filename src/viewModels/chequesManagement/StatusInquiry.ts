import dayjs from 'dayjs'
import { toldApart } from '@/utils/accounts/ownAccounts'
import { firstOf, maybe, needed, type Read } from '@/utils/connection/blanks'
import type { ResponseRecord } from '@/utils/connection/messages'
import { isValidDate, type ChosenDate } from '@/utils/format/dates'
import { tellWithoutAccounts } from '../forms'
import { ViewModel, type ViewModelContext } from '../ViewModel'

/** An account of which cheques are drawn. */
export const chequeAccount = { index: '', accountNumber: '', accountNumberMasked: '' }
export type ChequeAccount = Read<typeof chequeAccount>

/** The accounts as drop-downs show them. */
export const chequeAccounts = (accounts: readonly ChequeAccount[]): ChequeAccount[] =>
  toldApart(accounts, 'accountNumberMasked', 'accountNumber')

const chequeStatus = {
  account: maybe([{ ...chequeAccount, accountNumber: needed('') }]),
  chequeBookList: maybe([{ chequeStartingNumber: needed(''), numberOfLeaves: '' }]),
  /** The leaves of one book. */
  chequeList: maybe([{ chequeNumber: needed(''), chequeStatus: '' }]),
}
export type ChequeStatus = Read<typeof chequeStatus>
type Book = NonNullable<ChequeStatus['chequeBookList']>[number]
type Leaf = NonNullable<ChequeStatus['chequeList']>[number]

/** What can be done with a leaf: one that was presented has an image, also when it went back "Unpaid". */
export function useOfLeaf({ chequeStatus }: Leaf): 'stop' | 'view' | undefined {
  if (/unused/i.test(chequeStatus)) return 'stop'
  return /paid/i.test(chequeStatus) ? 'view' : undefined
}

const noInquiry = () => ({
  accountList: [] as ChequeAccount[],
  /** The number of the chosen account. */
  selectedAccountList: '',
  selectedMaskedAccountNumber: '',
  /** When the cheque books were issued. Either end may be left open. */
  fromDate: '' as ChosenDate,
  toDate: '' as ChosenDate,

  chequeBooks: [] as Book[],
  /** Of the book that was opened. */
  chequeStartingNumber: '',
  numberOfLeaves: '',
  chequeLeaves: [] as Leaf[],

  /** A leaf was chosen to be stopped or looked at. */
  isStopChequeFlow: false,
  stopChequeNumber: '',
})

const startModel = ({ root }: ViewModelContext) => ({
  ...noInquiry(),

  /** The period as it is sent: "03-25-2025" is the 25th of March. */
  get displayFromDate(): string {
    return root.cm.statusInquiry.common.getDateWithFormat('from', 'MM-DD-YYYY')
  },
  get displayToDate(): string {
    return root.cm.statusInquiry.common.getDateWithFormat('to', 'MM-DD-YYYY')
  },

  /** The form that stops a cheque begins with the same account. */
  getMaskedAccountNumber(): void {
    const chosen = this.accountList.find(one => one.accountNumber === this.selectedAccountList)
    this.selectedMaskedAccountNumber = chosen?.accountNumberMasked ?? ''
    root.cm.stopCheques.model.pageUserInputs.accountNumber = chosen?.index ?? ''
  },
})

/** The cheque books of an account, and what has become of their leaves. */
export class StatusInquiry extends ViewModel {
  model: ReturnType<typeof startModel> = startModel(this.context)
  /** The place of the opened book in the list. */
  checkBookClickedIndex?: number

  common = {
    getDateWithFormat: (type: string, format: string): string => {
      const day = this.model[type === 'from' ? 'fromDate' : 'toDate']
      return isValidDate(day) ? dayjs(day).format(format) : ''
    },
  }

  resetModel(): void {
    Object.assign(this.model, noInquiry())
    this.checkBookClickedIndex = undefined
  }

  parseInitRequestMessage(records?: ResponseRecord[]): ChequeAccount[] {
    const { account } = firstOf(records, chequeStatus)
    if (account) this.model.accountList = chequeAccounts(account)
    tellWithoutAccounts(this.context, this.model.accountList)
    return this.model.accountList
  }

  /** Before the books of an account are asked for: none of the last one stays. */
  beginSearch(): void {
    this.model.getMaskedAccountNumber()
    this.closeBook()
    this.model.chequeBooks = []
  }

  /** A reply with the leaves of one book says nothing of the others. */
  parseChequeBookRequestMessage(records?: ResponseRecord[]): void {
    const { chequeBookList, chequeList } = firstOf(records, chequeStatus)
    if (chequeBookList) this.model.chequeBooks = chequeBookList
    if (chequeList) this.model.chequeLeaves = chequeList
  }

  /** Opens a cheque book whose leaves are still to come. */
  openBook(book: Book): void {
    this.closeBook()
    this.checkBookClickedIndex = this.model.chequeBooks.indexOf(book)
    Object.assign(this.model, book)
  }

  closeBook(): void {
    this.checkBookClickedIndex = undefined
    this.model.chequeLeaves = []
  }

  onChequeBookClick(): void {
    this.context.services.Logger.info('a cheque book was opened')
  }

  /** @forBanks */
  parseChequeLeavesRequestMessage(records?: ResponseRecord[]): void {
    if (firstOf(records, chequeStatus).chequeList) this.context.services.Logger.info('cheques were listed')
  }

  /** @forBanks */
  getDateForSearch(type: string): ChosenDate {
    return this.model[type === 'F' ? 'fromDate' : 'toDate']
  }

  /** The state of a leaf in the customer's language, or else as the bank has it. */
  stateText(state: string): string {
    const texts = Object.entries(this.context.root.appLiterals.APP.CHEQUE_MNGMNT.STATES)
    return texts.find(([known]) => known === state.toUpperCase())?.[1] ?? state
  }

  chooseLeaf({ chequeNumber }: Leaf): void {
    Object.assign(this.model, { isStopChequeFlow: true, stopChequeNumber: chequeNumber })
  }

  /** A workflow may search for it as if it had been typed. */
  chooseToView(leaf: Leaf): void {
    this.chooseLeaf(leaf)
    const { selectedAccountList: selectedAccountNumber } = this.model
    Object.assign(this.context.root.cm.viewCheque.model, {
      selectedAccountNumber,
      chequeNumber: leaf.chequeNumber,
    })
  }

  /** The form begins with this leaf and its account, and with nothing of an earlier one. */
  chooseToStop(leaf: Leaf): void {
    this.context.root.cm.stopCheques.resetModel()
    this.model.getMaskedAccountNumber()
    this.chooseLeaf(leaf)
  }
}
