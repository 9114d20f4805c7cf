/*
 * Feeds replies of the bank straight into the mobileRecharge view model and reads back what its
 * forms would show: billers by kind, labels to fill in, marked fields, accounts and amounts. One
 * context serves the whole file, so what a test loads stays in the shared model until `forget()`
 * runs before the next test. Within a test the order counts: offer billers, choose one, then fill
 * in its codes; or choose a bill, then load the accounts that can pay it.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { startedContext } from '@tests/fixtures/context'
import type { ResponseRecord } from '@/utils/connection/messages'

const { root } = await startedContext(['registeredBillers', 'instantBills'])
const { mobileRecharge } = root

const GAS = { billerId: 'G1', billerName: 'Valley Gas', payeeCategoryCd: '000007' }
/**
 * Two labels, parted by ":t"; within a label "|" parts name, kind and length. The expected names
 * show that the "t" belongs to the separator: "Area code", not "tArea code".
 */
const LABELS = 'Customer ID|numeric|10:tArea code|alphanumeric|5'

const offer = (...billerList: object[]) => mobileRecharge.addBillerInitSuccessResponse([{ billerList }])

beforeEach(() => mobileRecharge.forget())

it('sorts billers by their kind, whatever another form offers', () => {
  offer(
    GAS,
    { ...GAS, billerId: 'T1', payeeCategoryCd: '000012' },
    { ...GAS, billerId: 'X1', payeeCategoryCd: 'X' },
  )
  // This reply belongs to another form and also names a gas biller. It must show up in
  // `selectedCateGasVal()` while `addBillerLists` keeps G1.
  mobileRecharge.mobileRechargeInitSuccessResponse([{ instaPay: [{ billerId: 'G2', cate: 'Gas' }] }])
  const { addBillerLists: lists, billerCateList } = mobileRecharge
  expect([lists.selectedCateGasVal, lists.selectedCateTaxVal]).toMatchObject([[GAS], [{ billerId: 'T1' }]])
  // Three billers were offered and two are listed: X1 has a category that no list takes.
  expect(Object.values(lists).flat()).toHaveLength(2)
  expect(mobileRecharge.selectedCateGasVal()).toMatchObject([{ billerId: 'G2' }])
  expect(billerCateList).toHaveLength(13)
  expect(billerCateList[7]).toEqual({ cate: 'DTH Recharge', cateCode: '000008' })
})

it.each([
  [LABELS, ['Customer ID', 'Area code'], '3'],
  ['Policy number', ['Policy number'], '1'],
  ['', [], ''],
  [undefined, [], ''],
])('asks for the labels of %o, however often the biller is chosen', (payeeFormat, names, length) => {
  offer({ ...GAS, payeeFormat })
  mobileRecharge.selectedBillerName = 'G1'
  // The second round starts with "448" already typed, so choosing the same biller again has to
  // empty the codes without adding its labels twice.
  for (const typed of ['', '448']) {
    mobileRecharge.ConsumerCode[0] = typed
    mobileRecharge.selectedBill()
    expect(mobileRecharge.selectedLabelList.map(label => label.payeeLabelName)).toEqual(names)
    expect(mobileRecharge.ConsumerCode).toEqual(names.map(() => ''))
    expect(mobileRecharge.consumerCodeLength).toBe(length)
  }
})

it('marks what a registration lacks, and the kind where it has no billers', () => {
  const message = vi.spyOn(root, 'showAlertReturnSamePage').mockReturnValue()
  offer({ ...GAS, payeeFormat: LABELS })
  const marked = () => (mobileRecharge.refuseRegistration() ? Object.keys(root.pageErrorArr) : [])
  Object.assign(mobileRecharge, { billerCate: '000001', nickName: 'Gas' })
  // The one biller on offer is of kind 000007, so kind 000001 has nobody to register with.
  expect(marked()).toContain('mobileRecharge.billerCate')
  Object.assign(mobileRecharge, { billerCate: '000007', selectedBillerName: 'G1' })
  mobileRecharge.selectedBill()
  mobileRecharge.ConsumerCode[0] = '448'
  // The nickname "Gas" that was entered before the biller was chosen no longer counts here, so it
  // is marked beside the empty second code.
  expect(marked()).toEqual(['mobileRecharge.nickName', 'mobileRecharge.ConsumerCode[1]'])
  Object.assign(mobileRecharge, { nickName: 'Gas', ConsumerCode: ['448', 'PKD12'] })
  expect(marked()).toEqual([])
  expect(message).toHaveBeenCalledTimes(2)
})

it('begins each payment anew, and keeps it on the way back from its confirmation', () => {
  const offerAccounts = (...indexes: number[]) => {
    const fromAccountDetails = indexes.map(fromAccountIndex => ({ fromAccountIndex }))
    mobileRecharge.loadViewNPayFromAcntList({ responsesList: [{ fromAccountDetails }] })
  }
  const pay = (billAmount: string, ...indexes: number[]) => {
    mobileRecharge.chooseToPay({
      billID: '1',
      billerIndex: '7',
      billBeneficiaryName: '',
      billDueDate: '',
      billAmount,
    })
    offerAccounts(...indexes)
  }
  const paid = () => [mobileRecharge.selectedAccount, mobileRecharge.billAmountDisplay]
  pay('1240.50 INR', 0, 3)
  Object.assign(mobileRecharge, { selectedAccount: '3', billAmountNew: '1,200.50' })
  mobileRecharge.handleUIAmt()
  mobileRecharge.isBack = true
  offerAccounts(0, 3)
  // `isBack` makes the reloaded accounts leave the choice alone; otherwise the first one, 0, would
  // replace account 3.
  expect(paid()).toEqual(['3', '1200.5'])
  pay('640.00 INR', 3, 5)
  mobileRecharge.handleUIAmt()
  // Account 3 is now simply the first one offered for the new bill.
  expect(paid()).toEqual(['3', '640'])
  // Where no accounts come, those of the last bill don't stand in for them, nor does its amount.
  pay('75.00 INR')
  mobileRecharge.loadViewNPayFromAcntList({ responsesList: [{}] })
  mobileRecharge.handleUIAmt()
  expect(paid()).toEqual(['', '75'])
})

it('offers no bills and billers that the bank has sent before', () => {
  const { billersToDelete, openBills } = mobileRecharge
  expect([billersToDelete, openBills]).toEqual([[], []])
  const listed = () => [mobileRecharge.billersToDelete, mobileRecharge.openBills, mobileRecharge.billerList]
  const load = (billerList?: object[]) => {
    const responsesList = [{ billerList }]
    mobileRecharge.loadViewBillerList({ responsesList })
    mobileRecharge.loadViewNPayList({ responsesList })
    mobileRecharge.addBillerInitSuccessResponse(responsesList)
  }
  load([{ billerIndex: '7', billID: '1', billerId: 'G1' }])
  load()
  // A reply without a list leaves the earlier one standing, until `forgetBillersAndBills()` has
  // run.
  expect(listed().map(list => list.length)).toEqual([1, 1, 1])
  mobileRecharge.forgetBillersAndBills()
  load()
  expect(listed()).toEqual([[], [], []])

  load([{ billerIndex: '7', billID: '1' }])
  const open = (responsesList: ResponseRecord[]) => {
    mobileRecharge.openDeletionList({ responsesList })
    mobileRecharge.openBillList({ responsesList })
    return listed().map(list => list.length)
  }
  // An error leaves the lists of bills and deletions as they were. The third list is empty because
  // the entry loaded above has no `billerId`, which an offered biller needs.
  expect(open([{ errorMessage: 'Closed' }])).toEqual([1, 1, 0])
  // When a list is opened, a reply that is no error but lacks the list means that there are no
  // entries.
  expect(open([{}])).toEqual([0, 0, 0])
})
