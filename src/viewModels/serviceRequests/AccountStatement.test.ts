import { expect, it } from 'vitest'
import ResultPage from '@/navigation/accountStatements/resources/AccountStatementRequestSuccessful.vue'
import type { ResponseRecord } from '@/utils/connection/messages'
import { openPage, startedContext } from '@tests/fixtures/context'
import { dispatchNumber } from './AccountStatement'

const OFFER = {
  accountsList: [
    { accountNumber: 'Farm - 5011', index: 11 },
    { accountNumber: 'Shop - 5012', index: 1 },
  ],
  dispatchMode: [{ value: 'Post' }],
}

it('begins with the bank’s first way to send, and takes no e-mail address along by post', async () => {
  const { accountStatement: form } = (await startedContext()).root.services
  form.initAccountService([OFFER])
  expect(form).toMatchObject({ selectedDispatchMode: 'Post', emailValidationRequired: false })
  form.onClickDispatchButton('Both', 2)
  form.email = 'meera@example.com'
  form.initAccountService([{ selectedFreq: 'Every month' }])
  expect(form).toMatchObject({ selectedDispatchMode: 'Both', email: 'meera@example.com' })
  for (const [mode, kept] of [
    ['Both', 'meera@example.com'],
    ['Post', ''],
  ] as const) {
    form.onClickDispatchButton('Post', 1)
    form.onClickDispatchButton(mode, dispatchNumber(mode))
    form.dropUnusedEmail()
    expect(form.email).toBe(kept)
  }
})

it('keeps an order to which a failure leads back, and begins it anew with new accounts', async () => {
  const { accountStatement: form } = (await startedContext()).root.services
  form.initAccountService([OFFER])
  form.cardNumber = '1'
  for (const failure of [[{ errorMessage: 'The password is not right.' }], undefined])
    form.initAccountService(failure)
  expect(form).toMatchObject({ cardNumber: '1', accountsList: [{}, {}] })
  form.initAccountService([OFFER])
  expect(form.cardNumber).toBe('')
})

it('names the account that was chosen, and shows a refusal as a failure', async () => {
  const open = async (record: ResponseRecord) => {
    document.body.replaceChildren()
    await openPage(
      ResultPage,
      ({ services }) => {
        services.accountStatement.initAccountService([OFFER])
        services.accountStatement.cardNumber = '1'
        services.message = 'Your last order is done.'
      },
      { responsesList: [record] },
    )
    return document.body.textContent
  }
  expect(await open({ accountStatementResponse: 'Ordered.' })).toMatch(/Ordered\..*Shop - 5012/s)
  expect(await open({ errorMessage: 'Not possible.' })).not.toContain('last order')
  expect(document.querySelector('.error-container')?.textContent).toContain('Not possible.')
})

it('knows a way to send by the words, the word or the letter that a bank has for it', () => {
  const ways = [
    ['Email', 'By e-mail', 'E'],
    ['Post', 'By post', 'P'],
    ['Both', 'E-mail and post', 'B'],
  ]
  expect(ways.map(words => words.map(dispatchNumber))).toEqual([0, 1, 2].map(number => Array(3).fill(number)))
  expect(dispatchNumber('By courier')).toBe(-1)
})

it('takes the pattern of its dates from the reply, else from the bank’s configuration, else from the sign-in', async () => {
  const { root } = await startedContext()
  const patternOf = (record: ResponseRecord) => {
    root.services.initACCStatementConfirm([record])
    return root.services.dateFormat
  }
  root.userDateFormat = 'dd-MM-yyyy'
  expect(patternOf({})).toBe('dd-MM-yyyy')
  root.appVersionDetails = { ...root.appVersionDetails, dateFormat: 'yyyy-MM-dd' }
  expect(patternOf({})).toBe('yyyy-MM-dd')
  expect(patternOf({ dateFormat: 'MM/dd/yyyy' })).toBe('MM/dd/yyyy')
})
