import { expect, it, vi } from 'vitest'
import { startedContext } from '@tests/fixtures/context'
import { evaluate } from '@/utils/expressions/expressions'
import spanish from '../../public/locale/Literals_es.json'
import { useOfLeaf } from './chequesManagement/StatusInquiry'

const account = (index: number, accountNumber: string) => ({
  index,
  accountNumber,
  accountNumberMasked: accountNumber,
})

async function start() {
  const { root } = await startedContext(['cheques'])
  return root.cm
}

it.each([
  ['UNUSED', 'stop'],
  ['Paid', 'view'],
  ['Unpaid', 'view'],
  ['Stopped', undefined],
])('a leaf that is %s offers %s', (chequeStatus, use) => {
  expect(useOfLeaf({ chequeNumber: '000123', chequeStatus })).toBe(use)
})

it('names the known states of a leaf in the customer’s language, and the others as the bank does', async () => {
  const { root } = await startedContext(['cheques'])
  Object.assign(root, { appLiterals: spanish })
  const texts = ['Unpaid', 'STOPPED', 'In clearing'].map(state => root.cm.statusInquiry.stateText(state))
  expect(texts).toEqual(['Impagado', 'Anulado', 'In clearing'])
})

it('opens the form of a leaf with its number and account, and with nothing of the form before', async () => {
  const { statusInquiry, stopCheques } = await start()
  const open = (...accountNumberList: object[]) => {
    statusInquiry.chooseToStop({ chequeNumber: '000123', chequeStatus: 'Unused' })
    stopCheques.parseStopChequeInitResponse([{ accountNumberList }])
    stopCheques.isEnquiryStopChequesFlow()
    return stopCheques.model
  }
  statusInquiry.parseInitRequestMessage([{ account: [account(0, '5011'), account(2, '5012')] }])
  statusInquiry.model.selectedAccountList = '5012'
  const form = open(account(0, '5012'), account(2, '5013'))
  expect(form).toMatchObject({ pageUserInputs: { accountNumber: '0', singleChequeNumber: '123' } })

  Object.assign(form, { isSingleChequeFlow: false, isBack: true })
  form.pageUserInputs.reasonCode = 'LOST'
  stopCheques.parseStopChequeInitResponse([{ accountNumberList: [] }])
  expect(form).toMatchObject({ pageUserInputs: { accountNumber: '0', reasonCode: 'LOST' }, isBack: false })
  expect(form.accountNumberList).toHaveLength(2)

  // After a refusal the workflow may lead back to the form, which then keeps the account that was chosen.
  form.pageUserInputs.accountNumber = '2'
  stopCheques.parseStopChequeInitResponse([{ errorMessage: 'No' }])
  expect(form.pageUserInputs.accountNumber).toBe('2')

  // The account at its place in the other list is another one.
  open(account(2, '5013'))
  expect(form).toMatchObject({
    isSingleChequeFlow: true,
    pageUserInputs: { accountNumber: '', reasonCode: '' },
  })
})

it('offers an account by what its own form sends of it', async () => {
  const { statusInquiry, stopCheques } = await start()
  expect(statusInquiry.parseInitRequestMessage([{ account: [{ accountNumber: '5011' }] }])).toHaveLength(1)

  const accountNumberList = ['XX11', 'XX12'].map((accountNumberMasked, index) => ({
    index,
    accountNumberMasked,
  }))
  stopCheques.parseStopChequeInitResponse([{ accountNumberList }])
  stopCheques.model.authPageInput.accountNumber = 'XX12'
  stopCheques.parseStopChequeAuthResponse([{}])
  expect(stopCheques.model.authPageInput.accountNumber).toBe('XX12')

  const named = { ...account(1, '5012'), accountNumberMasked: 'Wages - XX12' }
  stopCheques.parseStopChequeInitResponse([{ accountNumberList: [named] }])
  stopCheques.parseStopChequeAuthResponse([{ accountNumber: '5012' }])
  expect(stopCheques.model.authPageInput.accountNumber).toBe('5012')
})

it('tells who is offered no account, also where the reply has no list', async () => {
  const { root } = await startedContext(['cheques'])
  const tell = vi.spyOn(root, 'showAlertReturnSamePage').mockReturnValue()
  root.cm.stopCheques.parseStopChequeInitResponse([{}])
  root.cm.statusInquiry.parseInitRequestMessage([{}])
  expect(tell.mock.calls.flat()).toEqual(Array(2).fill('You have no account that can be used for this.'))
})

it('gives documents what belongs to the other way of stopping as one blank', async () => {
  const cm = await start()
  const { stopCheques, authenticate } = cm
  const fields = ['CHEQUE_NUMBER', 'ChequeNoFrom', 'ChequeNoTo', 'ChequeTypeSelection', 'Mode', 'constructor']
  const inputs = () => fields.map(field => evaluate({ cm }, `cm.stopCheques.getServiceInputFor('${field}')`))
  Object.assign(stopCheques.model.pageUserInputs, {
    singleChequeNumber: '5',
    fromChequeNumber: '6',
    toChequeNumber: '9',
  })
  expect(inputs()).toEqual(['5', ' ', ' ', 'Single', '', ''])
  stopCheques.model.isSingleChequeFlow = false
  authenticate.authPassword = 'proof'
  expect(inputs()).toEqual([' ', '6', '9', 'Series', 'proof', ''])
})
