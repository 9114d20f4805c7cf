/*
 * Checks that pages show amounts in the currency of the product and not in the customer's own, and
 * that confirmed amounts are sent without commas. The page test runs once for each row of its
 * table: it loads the page by name, fills the services it may read, opens it with one common
 * record and collects the currency codes it shows or prints.
 */
import { expect, it, vi } from 'vitest'
import * as native from '@/plugins/native'
import { readDocuments } from '@tests/configuration/documents'
import { openPage, startedContext } from '@tests/fixtures/context'

const { pages } = readDocuments()
const { FeatureLoader } = (await startedContext()).services

const amount = '10,000.00'
/**
 * One record serves every page of the table, so it has the same amount under several names.
 */
const record = {
  successMessage: 'Done',
  depositeAccount: '1',
  depositAccount: '1',
  amount,
  maturityAmt: amount,
  maturityAmount: amount,
  premium: amount,
}

it.each([
  ['OpenNewFixedDepositAcountConfirm', 'EUR'],
  ['OpenNewFixedDepositAccountSuccessful', 'EUR'],
  ['OpenNewRecurringDepositAccountAuthPage', 'INR'],
  ['OpenNewRecDepositAccountSuccessful', 'INR'],
  ['FDTrackStatusDetails', 'INR'],
  ['PMJJBYAuthPage', 'INR'],
  ['AtalPensionYojanaAuthPage', 'INR'],
  ['AtalPensionYojanaSuccessPage', 'INR'],
  ['CustomCardlessCashWithdrawInitPage', 'INR'],
  ['CustomCardlessCashWithdrawAuthPage', 'INR'],
  ['ChangeDebitLimitPage', 'INR'],
  ['ChangeDebitLimitAuthPage', 'INR'],
])('%s has amounts without a currency in %s, and not in the customer’s own', async (name, currency) => {
  // The spy and the document outlive a row of the table. Without these resets the print or text of
  // the page before could be counted for this one.
  const print = vi.spyOn(native, 'Html2pdf').mockReset().mockReturnValue()
  document.body.replaceChildren()
  const page = await FeatureLoader.loadPage(pages[name]!.templateUrl)
  const prepare: Parameters<typeof openPage>[1] = root => {
    // USD belongs to no expected result, so a page that falls back on the home currency gives
    // itself away.
    root.homeCurrencyCode = 'USD'
    const { services } = root
    Object.assign(services, { AtalPensionYojanaContriAmt: amount, cardlessAmount: '2000' })
    Object.assign(services.accMoreDetails, { fdAmount: amount, maturityValue: amount })
    Object.assign(services.fDAccountModel, { currency: 'EUR', depositAmount: '10000' })
    Object.assign(services.changeDCLimit, {
      limitEditFlag: true,
      standardLimit: amount,
      newUserLimit: '9000',
    })
  }
  const { tap } = await openPage(page, prepare, { responsesList: [record] })
  if (document.body.textContent.includes('Save as PDF')) await tap('Save as PDF')
  const shown = `${document.body.textContent} ${print.mock.lastCall?.[0]}`
  // Comparing sets asks for two things at once: the expected code appears at least once, and
  // neither of the others does.
  expect(new Set(shown.match(/USD|EUR|INR/g))).toEqual(new Set([currency]))
})

it('sends an amount as the bank has confirmed it with its commas, also in euros', async () => {
  const { root } = await startedContext()
  const { services } = root
  const { creditCardLimitChange: limit, applyCarLoanModel: loan, breakFixedDepositModel: part } = services
  root.homeCurrencyCode = part.depositAccountCrn = 'EUR'
  limit.continueInit({ cardNo: 'XXXX1', newLimit: '25,500' })
  services.initCarLoanPreview([{ userEnteredAmount: '25,500', userChosenCurrencyValue: 'EUR' }])
  services.breakFDAuthpageInit([{ amount: '25,500' }])
  for (const model of [limit, loan, part]) model.unFormatNumbers()
  const sent = [limit.newLimitContinue, loan.previewResponse.userEnteredAmount, part.previewResponse.amount]
  // `Number('25,500')` is NaN, so this holds only when the comma is gone. It also rules out 25.5,
  // which a reading of the comma as a decimal sign would give.
  expect(sent.map(Number)).toEqual([25500, 25500, 25500])
})
