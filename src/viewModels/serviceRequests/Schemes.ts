import { numberedAccount, withNickname, type OwnAccount } from '@/utils/accounts/ownAccounts'
import { firstOf, maybe, needed, nickName, read, textOrNumber, type Read } from '@/utils/connection/blanks'
import type { EngineReply } from '@/utils/connection/messages'
import {
  dateLine,
  disclaimer,
  labelTable,
  lineBreak,
  text,
  title,
  underlined,
  type Row,
} from '@/utils/pdf/parts'
import { subject } from '../subjects'
import { ECertificates } from './ECertificates'
import { RequestFields } from './RequestFields'

const offeredAccount = { accountNumber: needed(''), accountNickName: nickName, accountBalance: '' }
/** An account that can be enrolled. It is chosen by its number. */
export type SchemeAccount = Read<typeof offeredAccount>

/** The accounts as drop-downs show them. */
export const enrolmentChoices = (accounts: readonly SchemeAccount[]): OwnAccount[] =>
  accounts.map(({ accountNumber: number, accountNickName: nickname, accountBalance }) =>
    numberedAccount(number, withNickname(number, nickname), accountBalance),
  )

const accountRecord = { account: maybe([offeredAccount]) }
const relationRecord = { cocdList: maybe([{ Content: needed(textOrNumber), Value: '' }]) }
const result = { successMessage: '', registrationNumber: '' }

interface SchemeReceipt {
  nominee: string
  account: string
  rows: Row[]
}

/** The document that all schemes share. Its spelling is the bank's. */
const schemeReceipt = (scheme: string, { nominee, account, rows }: SchemeReceipt, day: string) => [
  title(`${scheme} NOMINEE REGESTRATION`),
  title('TO WHOMSOEVER IT MAY CONCERN'),
  text([
    'This is to certify that',
    underlined(nominee),
    `is registered as nomineee for ${scheme} Account Number`,
    underlined(account),
    '& the details are given below.',
  ]),
  text(['A/C No.', account]),
  lineBreak(),
  labelTable(rows),
  dateLine(day),
  disclaimer('registration'),
]

const values = () => ({
  /** The number of the last enrolment. There is none when it was refused, or waits for approvers. */
  registrationNum: '',
})

/** What enrolling in the government's insurance and pension schemes has in common. */
export class Schemes extends subject({ values, uses: [RequestFields, ECertificates] }) {
  /**
   * The lists that fill a form, from the first reply that has records. A list that isn't there leaves the form as it
   * was, as on the way back from the confirmation.
   */
  protected readSchemeLists(...replies: unknown[]) {
    const lists = replies.map(reply => read({ responsesList: maybe([{}]) }, reply).responsesList)
    const [first, second] = lists.find(Boolean) ?? []
    const accounts = read(accountRecord, first).account
    const relations = read(relationRecord, second).cocdList
    return { accounts, relations }
  }

  /** Keeps the result of an enrolment. Answers whether it is a failure. */
  protected readSchemeResult(reply: EngineReply): boolean {
    const { successMessage, registrationNumber } = firstOf(reply, result)
    Object.assign(this, { message: successMessage, registrationNum: registrationNumber })
    return this.keepFailure(reply.responsesList?.[0])
  }

  protected saveSchemeReceipt(scheme: string, receipt: () => SchemeReceipt): void {
    this.savePdf(`${scheme}_`, () =>
      schemeReceipt(scheme, receipt(), this.setFormattedDateForPDF(new Date())),
    )
  }
}
