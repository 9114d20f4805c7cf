import { expect, it } from 'vitest'
import { startedContext } from '@tests/fixtures/context'

const order = {
  accountToBeCharged: '5012',
  accountNo: '5011',
  address1: 'A',
  address2: 'B',
  address3: 'C',
  auth: '',
}

it('shows what the bank has understood, and nothing of the order before', async () => {
  const { root } = await startedContext(['cheques'])
  const { checkBookRequest: book } = root.cm
  const { corpModel } = root.corpInit
  book.parseChequeBookRequestInit([
    {
      noOfChequeLeaves: { value: '25' },
      chargeAccount: [{ accountID: 'Wages - XX12', accountValue: '5012' }],
    },
  ])
  expect(book.noOfCheques).toMatchObject([{ value: '25' }])
  book.model.AddresseeName = 'Meera'
  book.parseRequestChequeProceedResponse([order, { authentication: 'SMS OTP' }])
  expect(book.model).toMatchObject({ AddresseeName: 'Meera', Address: 'A, B, C, ', authMode: 'SMS OTP' })
  // A page that is opened anew without a reply of its own.
  book.parseRequestChequeProceedResponse([{ message: 'Sent' }])
  expect(book.model).toMatchObject({ ChargeAccountID: '5012', authMode: 'SMS OTP' })

  corpModel.selectedRuleId = 'DIRECTOR'
  book.prepareRequest()
  expect(corpModel.selectedRuleId).toBe('')
  book.parseRequestChequeProceedResponse([{ accountNo: '5013' }])
  expect(book.model).toMatchObject({ AccountID: '5013', ChargeAccountID: '', authMode: '' })

  book.parseChequeBookRequestInit([{ noOfChequeLeaves: [], fromAccountNo: [{ accountValue: '5011' }] }])
  expect(book.chargeAccounts).toMatchObject([{ accountValue: '5011' }])
  expect(book.model.AddresseeName).toBe('')
})
