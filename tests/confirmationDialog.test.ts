/*
 * Takes money transfers through a workflow in which the payment is authorised in a dialog over the
 * transfers' home page. Each test starts from preview, directly or through openDialog: it serves
 * the altered workflow, signs in, fills in a transfer and patches the running app so that the
 * preview's call-back asks for the dialog. The tests then compare the payments in the simulated
 * bank with the count before, and look in root for what the dialog should have emptied.
 */
import { expect, it } from 'vitest'
import type { EngineReply } from '@/utils/connection/messages'
import transfers from '../public/navigation/moveMoney/templates/MoveMoneyWorkflow.json'
import { transfersOf } from '../simulator/bank/transfers/transfers'
import { useApp } from './app'
import { inApp } from './inside'
import { cutOff, page, pressBackKey, pressEnter } from './phone'
import {
  authorise,
  chooseInMenu,
  field,
  fillIn,
  PASSWORD,
  readResult,
  seesHeading,
  takeMessage,
  tap,
} from './words'

const app = useApp()
const SUBMIT = 'FundsTransferSubmitService'
const CONFIRM_PAGE = 'MoveMoneyTransfersAuthenticatePage'

/** The transfers of a bank that has them authorised in the dialog, over the transfers' home page. */
const workflow = JSON.parse(
  JSON.stringify(transfers).replaceAll(`"pageName":"${CONFIRM_PAGE}"`, '"pageName":"MoveMoneyLandingPage"'),
) as { pageNavigation: Record<string, { parameters?: Record<string, string> }[]>[] }
/**
 * Hands out the array inside the workflow, not a copy, so the push below changes what is served.
 * The dialog's page can still be found by its name, because the replacement above touched only
 * "pageName" values and not the keys.
 */
const eventsOf = (name: string) => workflow.pageNavigation.find(pages => name in pages)![name]!
eventsOf('MoveMoneyLandingPage').push(
  ...eventsOf(CONFIRM_PAGE).map(({ parameters = {}, ...entry }) => {
    // That page begins the next transfer: the bank knows which one is authorised.
    const isProof = ([, value]: [string, string]) => !value.startsWith('moveMoney.')
    // Drops the parameters that are read from moveMoney: { a: 'moveMoney.x', b: 'y' } keeps only
    // b. An entry without parameters gets an empty object.
    return { ...entry, parameters: Object.fromEntries(Object.entries(parameters).filter(isProof)) }
  }),
)

const dialog = () => page.getByRole('dialog', { name: 'Authorise your request' })
const payments = () => transfersOf(app.bank).payments.length

/** The dialog is asked for by the call-back of the preview, before the page that follows has opened. */
async function preview(userId?: string): Promise<void> {
  await app.takePhone()
  // Must stand before the app asks for the workflow, or it would work with the published one.
  await page.route('**/MoveMoneyWorkflow.json', route => route.fulfill({ json: workflow }))
  await app.signIn(userId, '?phone=android')
  await chooseInMenu('Send money')
  await tap('To a saved payee or my account')
  const [From, To] =
    userId === 'company'
      ? ['Operations - 502007754001', 'Cattle Feed - 11860045273']
      : ['Household - 501004471926', 'Amma - 30771204558']
  await fillIn({ 'Transfer type': 'NEFT', From, To, Amount: '120', When: 'Now' })
  await inApp(({ root, services }) => {
    const { ActionProcessor: engine, UIControlsService } = services
    // Taken before setEvent is replaced below, and bound, so that send and the wrapper both reach
    // the engine's own method with the right this.
    const setEvent = engine.setEvent.bind(engine)
    const send = () => void setEvent('onTransfersAuthConfirmClick')
    // Leaves a mark on the page that the tests can read from outside as data-cancelled; without a
    // cancellation the attribute is missing, which reads as null.
    const cancel = () => (document.body.dataset.cancelled = 'yes')
    Object.assign(root.moveMoney, {
      ask(reply: EngineReply) {
        root.moveMoney.transfers.initAuthPage(reply.responsesList)
        UIControlsService.showConfirmationDialog(reply, root, { successResponse: {} }, send, cancel)
      },
    })
    // Only the pay-now event gets another call-back, given as a path from root; other events keep
    // theirs.
    engine.setEvent = (name, flag, callback, ...rest) =>
      setEvent(name, flag, name === 'onTransfersPayNowClick' ? 'root.moveMoney.ask' : callback, ...rest)
  })
}

/**
 * The tap on Continue is kept out of preview, so that a test can still change something before the
 * dialog is asked for.
 */
async function openDialog(userId?: string): Promise<void> {
  await preview(userId)
  await tap('Continue')
  await dialog().waitFor()
}

async function send(password: string): Promise<void> {
  await fillIn({ 'Transaction password': password })
  await pressEnter()
}

/**
 * Gives back the values that are still set. Empty strings, false, null and undefined all count as
 * emptied, so an empty list means that nothing stayed.
 */
const leftBehind = () =>
  inApp(({ root }) => {
    const { StepupAuthenticate, isAuthorizationFlow, isSecondaryAuthModeVal, isBlurred } = root
    return [
      StepupAuthenticate.primaryAuthModeVal,
      isAuthorizationFlow,
      isSecondaryAuthModeVal,
      isBlurred,
    ].filter(Boolean)
  })

it('asks for what is missing, comes back empty after a refusal and a lost reply, and pays once', async () => {
  const before = payments()
  await openDialog()
  await tap('Confirm')
  expect(await takeMessage()).toContain('marked fields')
  expect(await field('Transaction password').getAttribute('aria-invalid')).toBe('true')

  // Holding the reply gives time to see that the dialog is gone and its fields are emptied while
  // the request is still under way.
  const answer = app.bank.holdNext(SUBMIT)
  await send('wrong')
  await dialog().waitFor({ state: 'detached' })
  expect(await leftBehind()).toEqual([])
  answer()
  expect(await takeMessage()).toContain('not right')
  expect(await field('Transaction password').inputValue()).toBe('')

  // After the lost reply the same password is sent again. Of the three sends, one refused, one
  // unanswered and one answered, the bank may book just one payment.
  app.bank.failNext(SUBMIT, 'replyLost')
  await send('Txn@1234')
  expect(await takeMessage()).toContain('Check whether')
  await send('Txn@1234')
  expect(await readResult()).toContain('The money is sent')
  expect([payments() - before, await dialog().count(), await leftBehind()]).toEqual([1, 0, []])
  await tap('OK')
  await seesHeading('Send money')
})

it('asks a company for its approvers', async () => {
  const before = payments()
  await openDialog('company')
  await send('Txn@1234')
  expect(await takeMessage()).toContain('marked fields')
  await authorise({ 'Approval rule': 'One director', Director: 'anita.rao' })
  expect(await readResult()).toContain('Waits for approval by anita.rao')
  // A transfer that waits for an approver is not yet among the payments.
  expect(payments()).toBe(before)
})

// The second column is what data-cancelled should hold: 'yes' where leaving runs the cancel
// function, null where the dialog goes because its surroundings do.
it.each<[way: string, cancelled: string | null, leave: () => Promise<unknown>]>([
  ['Cancel', 'yes', () => tap('Cancel')],
  ['Escape', 'yes', () => page.keyboard.press('Escape')],
  ['the back key', 'yes', pressBackKey],
  ['another page', null, () => inApp(({ root }) => root.reloadCurrentPage())],
  [
    'a logout',
    null,
    () => inApp(({ services }) => services.ActionProcessor.setGlobalEvent('onLogoutClickOK')),
  ],
])('goes with %s, and leaves nothing behind', async (_way, cancelled, leave) => {
  await openDialog()
  // The password is typed first, so that there is something that could be left behind.
  await fillIn(PASSWORD)
  await leave()
  // Leaving may be done before the dialog has gone, so both the model and the page are waited for
  // before the leftovers are read.
  await expect.poll(() => inApp(({ root }) => !root.confirmationDialog)).toBe(true)
  await dialog().waitFor({ state: 'detached' })
  expect([await page.locator('body').getAttribute('data-cancelled'), await leftBehind()]).toEqual([
    cancelled,
    [],
  ])
})

it('gives the request up with a message when its code can’t be fetched', async () => {
  await preview()
  // The cut comes between the preview and Continue, as the tap is what makes the app fetch the
  // dialog's code.
  await cutOff('**/CorvaneConfirmationDialog*')
  await tap('Continue')
  expect(await takeMessage()).toContain("can't be reached")
  expect(await page.locator('body').getAttribute('data-cancelled')).toBe('yes')
})
