import type { Page } from 'playwright-core'
import { expect, it } from 'vitest'
import type { EngineReply } from '@/utils/connection/messages'
import transfers from '../public/navigation/moveMoney/templates/MoveMoneyWorkflow.json'
import { transfersOf } from '../simulator/bank/transfers/transfers'
import { button, chooseInMenu, COMPANY, field, RETAIL, signIn, useApp } from './app'
import { pressBackKey } from './phone'

const app = useApp()
const SUBMIT = 'FundsTransferSubmitService'
const CONFIRM_PAGE = 'MoveMoneyTransfersAuthenticatePage'

/** The transfers of a bank that has them authorised in the dialog, over the transfers' home page. */
const workflow = JSON.parse(
  JSON.stringify(transfers).replaceAll(`"pageName":"${CONFIRM_PAGE}"`, '"pageName":"MoveMoneyLandingPage"'),
) as { pageNavigation: Record<string, object[]>[] }
const eventsOf = (name: string) => workflow.pageNavigation.find(pages => name in pages)![name]!
eventsOf('MoveMoneyLandingPage').push(...eventsOf(CONFIRM_PAGE))

const dialogOf = (page: Page) => page.getByRole('dialog', { name: 'Authorise your request' })
const payments = () => transfersOf(app.bank).payments.length

/** The dialog is asked for by the call-back of the preview, before the page that follows has opened. */
async function preview(customer = RETAIL): Promise<Page> {
  const page = await app.takePhone()
  await page.route('**/MoveMoneyWorkflow.json', route => route.fulfill({ json: workflow }))
  await signIn(page, `${app.url}/?phone=android`, customer)
  await chooseInMenu(page, 'Transfers')
  await button(page, 'New transfer').click()
  await field(page, 'Transfer type').selectOption({ label: 'NEFT' })
  await field(page, 'From').selectOption('0')
  await field(page, 'To').selectOption({ index: 0 })
  await field(page, 'Amount').fill('120')
  await field(page, 'When').selectOption({ label: 'Now' })
  await page.evaluate(() => {
    const { root, services } = window.App
    const { ActionProcessor: engine, UIControlsService } = services
    const setEvent = engine.setEvent.bind(engine)
    const send = () => void setEvent('onTransfersAuthConfirmClick')
    const cancel = () => (document.body.dataset.cancelled = 'yes')
    Object.assign(root.moveMoney, {
      ask(reply: EngineReply) {
        root.moveMoney.transfers.initAuthPage(reply.responsesList)
        UIControlsService.showConfirmationDialog(reply, root, { successResponse: {} }, send, cancel)
      },
    })
    engine.setEvent = (name, flag, callback, ...rest) =>
      setEvent(name, flag, name === 'onTransfersPayNowClick' ? 'root.moveMoney.ask' : callback, ...rest)
  })
  return page
}

async function openDialog(customer = RETAIL): Promise<Page> {
  const page = await preview(customer)
  await button(page, 'Pay').click()
  await dialogOf(page).waitFor()
  return page
}

async function send(page: Page, password: string): Promise<void> {
  await field(page, 'Transaction password').fill(password)
  await page.keyboard.press('Enter')
}

async function dismiss(page: Page, message: string): Promise<void> {
  await page.getByRole('dialog').filter({ hasText: message }).getByRole('button', { name: 'OK' }).click()
}

const leftBehind = (page: Page) =>
  page.evaluate(() => {
    const { StepupAuthenticate, isAuthorizationFlow, isSecondaryAuthModeVal, isBlurred } = window.App.root
    return [
      StepupAuthenticate.primaryAuthModeVal,
      isAuthorizationFlow,
      isSecondaryAuthModeVal,
      isBlurred,
    ].filter(Boolean)
  })

it('asks for what is missing, comes back empty after a refusal and a lost reply, and pays once', async () => {
  const before = payments()
  const page = await openDialog()
  await button(page, 'Submit').click()
  await dismiss(page, 'marked fields')
  expect(await field(page, 'Transaction password').getAttribute('aria-invalid')).toBe('true')

  const answer = app.bank.holdNext(SUBMIT)
  await send(page, 'wrong')
  await dialogOf(page).waitFor({ state: 'detached' })
  expect(await leftBehind(page)).toEqual([])
  answer()
  await dismiss(page, 'not right')
  expect(await field(page, 'Transaction password').inputValue()).toBe('')

  app.bank.failNext(SUBMIT, 'replyLost')
  await send(page, 'Txn@1234')
  await dismiss(page, 'Check whether')
  await send(page, 'Txn@1234')
  await page.locator('#okButton').waitFor()
  expect([payments() - before, await dialogOf(page).count(), await leftBehind(page)]).toEqual([1, 0, []])
})

it('asks a company for its approvers', async () => {
  const page = await openDialog(COMPANY)
  await send(page, 'Txn@1234')
  await dismiss(page, 'marked fields')
  await field(page, 'Approval rule').selectOption({ label: 'One director' })
  await field(page, 'Director').selectOption({ label: 'anita.rao' })
  await button(page, 'Submit').click()
  await page.getByText('Approved by anita.rao').waitFor()
})

it.each<[way: string, cancelled: string | null, leave: (page: Page) => Promise<unknown>]>([
  ['Cancel', 'yes', page => button(page, 'Cancel').click()],
  ['Escape', 'yes', page => page.keyboard.press('Escape')],
  ['the back key', 'yes', pressBackKey],
  ['another page', null, page => page.evaluate(() => window.App.root.reloadCurrentPage())],
  [
    'a sign-out',
    null,
    page => page.evaluate(() => window.App.services.ActionProcessor.setGlobalEvent('onLogoutClickOK')),
  ],
])('goes with %s, and leaves nothing behind', async (_way, cancelled, leave) => {
  const page = await openDialog()
  await field(page, 'Transaction password').fill('Txn@1234')
  await leave(page)
  await page.waitForFunction(() => !window.App.root.confirmationDialog)
  await dialogOf(page).waitFor({ state: 'detached' })
  expect([await page.locator('body').getAttribute('data-cancelled'), await leftBehind(page)]).toEqual([
    cancelled,
    [],
  ])
})

it('gives the request up with a message when its code can’t be fetched', async () => {
  const page = await preview()
  await page.route('**/CorvaneConfirmationDialog*', route => route.abort())
  await button(page, 'Pay').click()
  await dismiss(page, "can't be reached")
  expect(await page.locator('body').getAttribute('data-cancelled')).toBe('yes')
})
