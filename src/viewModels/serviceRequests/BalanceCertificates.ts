import { firstOf, read } from '@/utils/connection/blanks'
import type { EngineReply, ResponseRecord } from '@/utils/connection/messages'
import type { Element } from '@/utils/pdf/markup'
import { dateLine, disclaimer, lineBreak, table, text, title, underlined, type Cell } from '@/utils/pdf/parts'
import { subject } from '../subjects'
import {
  balanceAccounts,
  balanceCertificate,
  type BalanceAccount,
  type BalanceCertificate,
} from './certificateReplies'
import { ECertificates } from './ECertificates'
import { addressWithPin } from './interestDocuments'

const values = () => ({
  /** "P" for one account, "A" for all. */
  CertAccType: '',
  CertAccountList: [] as BalanceAccount[],
  accountNumber: '',
  /** What the chosen account holds. */
  certAccountBalance: '',
  balanceCertDetails: read(balanceCertificate, undefined),
})

const HEADINGS = ['Account ID', 'Account Type', 'Balance']

function documentOf(certificate: BalanceCertificate): Element[] {
  const { accHolderName, sysdate } = certificate
  const rows = certificate.balanceList.map(({ accountNumber, accountType, balance }): Cell[] => [
    { content: accountNumber },
    { content: accountType },
    { content: balance.replace('|', ' '), align: 'right' },
  ])
  return [
    title(`BO: ${certificate.solDesc}`),
    title('BALANCE CERTIFICATE'),
    title('TO WHOMSOEVER IT MAY CONCERN'),
    lineBreak(),
    text([
      'This is to certify that Sh/Smt',
      underlined(accHolderName),
      'has the following account(s) with us. The balance on',
      sysdate,
      'is given below.',
    ]),
    lineBreak(),
    table([HEADINGS.map(content => ({ content, isHeading: true, isGrey: true })), ...rows]),
    dateLine(sysdate),
    lineBreak(),
    addressWithPin(certificate),
    disclaimer('statement'),
  ]
}

/** What one account holds today, or all of them, as the customer proves it to others. */
export class BalanceCertificates extends subject({ values, uses: [ECertificates] }) {
  /** A reply without accounts leaves those that are there, as on the way back from a certificate. */
  initializeECertificatebalList(reply: EngineReply): void {
    this.CertAccountList = firstOf(reply, balanceAccounts).accountList ?? this.CertAccountList
    this.accountNumber = this.certAccountBalance = ''
  }

  fetchbalcertaccnt(accountNumber: string): void {
    const account = this.CertAccountList.find(one => one.accountNumber === accountNumber)
    this.certAccountBalance = account?.accountBalance ?? ''
  }

  initializeBalanceCertDetails(record?: ResponseRecord): void {
    this.balanceCertDetails = firstOf(record && [record], balanceCertificate)
  }

  convertPDFDownloadForBalances(): void {
    this.saveCertificate('Balance', () => documentOf(this.balanceCertDetails))
  }
}
