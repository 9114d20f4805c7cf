/*
 * Lists the Aadhaar numbers that a customer has linked, and takes requests to link one. A request
 * is read and checked at the preview, then waits under the kind `linkAadhaar`; only `carryOut`
 * changes the list that `linksOf` keeps.
 */
import type { AadhaarLink, AadhaarLinks } from '../../../src/viewModels/serviceRequests/aadhaarReplies'
import type { Call } from '../adapter'
import { askToAuthorise } from '../authorisation'
import { listMasked } from '../debitCards/cards'
import { accountName, accountsOf, masked, numberedAccount } from '../ledger'
import { fileRequest } from '../requests/requests'
import type { Sent } from '../sparse'
import { checkNumber, linkAadhaar, linksOf } from './links'
import { maskedAadhaar, readAadhaar } from './numbers'

/**
 * The list is kept with the latest link last and shown with the latest first; `reverse` turns the
 * new array from `map`, not the kept one. Delinked entries are shown too.
 */
export const listLinks = ({ session: { customer } }: Call): Sent<AadhaarLinks>[] => [
  {
    account: listMasked(accountsOf(customer, 'OPR')),
    aadharList: linksOf(customer)
      .map(({ account, number, isDelinked }) => ({
        customerId: customer.id,
        aadhar: maskedAadhaar(number),
        accountNumber: masked(account.number),
        status: isDelinked ? 'Delinked' : 'Linked',
      }))
      .reverse(),
  },
]

export function askToLink(call: Call) {
  const { bank, session, fields } = call
  const { customer } = session
  const account = numberedAccount(customer, fields.accountNumber)
  const number = readAadhaar(fields.aadhaarNumber)
  checkNumber(bank, customer, account, number)
  return askToAuthorise(call, {
    kind: 'linkAadhaar',
    auth: 'SMS OTP',
    isCodeLater: true,
    matter: {
      type: 'SR',
      title: 'Aadhaar link',
      rows: { Account: accountName(account), 'Aadhaar number': maskedAadhaar(number) },
    },
    carryOut() {
      // Checked again, because the number may have been linked elsewhere between the preview and
      // the code. `linkAadhaar` looks only at this customer's own links and wouldn't notice
      // another customer's.
      checkNumber(bank, customer, account, number)
      linkAadhaar(customer, account, number)
      const { reference } = fileRequest(bank, customer, `Aadhaar link for ${account.number}`)
      return `Your Aadhaar number is linked. Your reference number is ${reference}.`
    },
    answer: (msg_desc): Sent<AadhaarLink>[] => [
      { msg_desc, account_id: masked(account.number), aadhar_id: maskedAadhaar(number) },
    ],
  })
}
