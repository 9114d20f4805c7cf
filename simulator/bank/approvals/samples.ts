/*
 * Enters three requests for the company, a transfer, a new biller and a new SMS password, and
 * leaves them waiting for one approver. Each pairs a matter, which is what the approver gets to
 * read, with a carryOut that does the work after the approval. The two are written separately, so
 * the biller's name, number and limit have to be changed in both.
 */
import type { Bank } from '../Bank'
import { addBiller } from '../billers/billers'
import { providerOf } from '../billers/directory'
import { choiceOf } from '../channels/channels'
import { today } from '../dates'
import { accountName } from '../ledger'
import { paise } from '../money'
import { matterOf, transfersOf, type Order } from '../transfers/transfers'
import { addApproval, type Approval } from './waiting'

/** The company has asked `everything`, who sees every page, to approve one thing of each kind. */
export function sampleApprovals(bank: Bank): void {
  const company = bank.customer('company')
  const from = company.accounts[0]!
  const order: Order = {
    payer: company,
    from,
    to: { type: 'ABN', name: 'Hill Transport', accountNumber: '40221873', network: 'NFT' },
    amount: paise('8600'),
    remarks: '',
  }
  const provider = providerOf('NWW01')
  const asked: Pick<Approval, 'auth' | 'matter' | 'carryOut'>[] = [
    {
      auth: 'Transaction Password',
      matter: matterOf(order),
      // The order is paid inside the closure, so there is no reference to tell of until the
      // approval is carried out.
      carryOut: () =>
        `The money is sent. Your reference number is ${transfersOf(bank).pay(order).reference}.`,
    },
    {
      auth: 'SMS OTP',
      matter: {
        type: 'BIL',
        title: 'Biller Dairy Water',
        change: 'Add',
        name: provider.name,
        nickName: 'Dairy Water',
        number: 'W2207754',
        autoPay: { mode: 'Up to a limit', limit: paise('3000'), account: accountName(from) },
      },
      // Both dates are read when the biller is approved, not when the sample is entered.
      carryOut() {
        const autoPay = { mode: 'L', limit: paise('3000'), account: from, start: today() } as const
        addBiller(bank, company, {
          provider,
          nickName: 'Dairy Water',
          codes: ['W2207754'],
          since: today(),
          autoPay,
        })
        return 'Dairy Water is now one of your billers.'
      },
    },
    {
      auth: 'Transaction Password',
      matter: { type: 'SR', title: 'New SMS password' },
      carryOut() {
        choiceOf(company).smsPassword = '2580'
        return 'The SMS password is changed.'
      },
    },
  ]
  const choice = { company, enteredBy: company, ruleId: 'DIRECTOR', remarks: '' } as const
  // Each approval gets an approvers array of its own, because approve splices that array in place.
  for (const one of asked) addApproval(bank, { ...choice, ...one, approvers: ['everything'] })
}
