/*
 * Mounts ConfirmPage with the reply that led to it and works it as a customer would: typing,
 * choosing, tapping. The first group covers the proofs of identity that a reply asks for, the last
 * one the approvers that depend on a chosen rule, and the tests between them the cases in which
 * nothing can be confirmed. Fields are named by the path of their model, which is also their id,
 * and `confirm` answers with the ids that were marked as wrong.
 */
import { describe, expect, it, vi } from 'vitest'
import { h } from 'vue'
import { openPage } from '@tests/fixtures/context'
import type { Services } from '@/controllers/Services'
import type { EngineReply, ResponseRecord } from '@/utils/connection/messages'
import { levelModel } from '@/viewModels/corpInit'
import { answerModel } from '@/viewModels/StepupAuthenticate'
import ConfirmPage from './ConfirmPage.vue'

const PRIMARY = 'StepupAuthenticate.primaryAuthModeVal'
const SECONDARY = 'StepupAuthenticate.RSAorOTP'
const RULE = 'corpInit.corpModel.selectedRuleId'

async function open(...responsesList: ResponseRecord[]) {
  // `confirm` searches the whole document, so the fields of an earlier page must be gone.
  document.body.replaceChildren()
  const onConfirm = vi.fn()
  const props = { title: 'Pay', confirmLabel: 'Confirm', onBack() {}, onConfirm }
  const page = await openPage(() => h(ConfirmPage, props), undefined, { responsesList })
  return {
    ...page,
    onConfirm,
    /** Answers the fields that are marked afterwards. */
    async confirm(): Promise<string[]> {
      await page.tap('Confirm')
      return [...document.querySelectorAll('[aria-invalid=true]')].map(field => field.id)
    },
    async choose(model: string, value: string): Promise<void> {
      const select = page.find<HTMLSelectElement>(`[id="${model}"]`)!
      select.value = value
      select.dispatchEvent(new Event('change'))
      // A timer runs after the promises that are already settled, so a mocked reply to the choice
      // has been dealt with by then.
      await new Promise(resolve => setTimeout(resolve))
    },
  }
}

describe('proofs', () => {
  // The part of a record that asks for a second proof, to be spread beside `auth`, which asks for
  // the first.
  const second = (authorization_action: string, params = {}) => ({
    authorization_action,
    actionDetails: [{ params }],
  })
  const questions = () =>
    second('SECURITY_QUESTIONS', { Questions: [{ questionId: '100' }, { questionId: '103' }] })

  // An empty `auth` asks for no first proof, so the fourth row needs the second field alone.
  // Questions bring one field each in place of the second field: two of them after an OTP make
  // three fields.
  it.each<[ResponseRecord, string[]]>([
    [{ auth: 'SMS OTP' }, [PRIMARY]],
    [{ auth: 'Transaction Password', ...second('SMS_OTP') }, [PRIMARY, SECONDARY]],
    [{ auth: 'SMS OTP', ...second('Transaction Password') }, [PRIMARY, SECONDARY]],
    [{ auth: '', ...second('RSA_SECURE_ID') }, [SECONDARY]],
    [{ auth: 'SMS OTP', ...questions() }, [PRIMARY, answerModel(0), answerModel(1)]],
  ])('that %j asks for are needed to confirm', async (record, fields) => {
    const { confirm, type, onConfirm } = await open(record)
    // With everything empty, all the fields must be marked at once and in the order of the page,
    // not one after another.
    expect(await confirm()).toEqual(fields)
    expect(onConfirm).not.toHaveBeenCalled()
    for (const field of fields) await type(field, '1234')
    expect(await confirm()).toEqual([])
    // Counts both attempts, so the refused one must not have called it either.
    expect(onConfirm).toHaveBeenCalledOnce()
  })

  it('hold answers with a comma, and none with a bar', async () => {
    const { root, services, confirm, type } = await open(questions())
    // The bar parts one answer from the next. Let through, this text would read as 'Rex' for
    // question 100 and 'x' for a question 101.
    await type(answerModel(0), 'Rex|101,x')
    expect(services.ValidationService.performValidation([])).toBe(false)
    await type(answerModel(0), 'Rex')
    await type(answerModel(1), 'Park Street, Kolkata')
    await confirm()
    expect(services.ValidationService.performValidation([])).toBe(true)
    // Each part is the question's id, a comma and the answer. The first comma ends the id, so the
    // one in 'Park Street, Kolkata' does no harm.
    expect(root.StepupAuthenticate.answers).toBe('100,Rex|103,Park Street, Kolkata')
  })

  it.each<[EngineReply, boolean]>([
    [{ responsesList: [{}] }, true],
    [{ errorMsg: 'No connection' }, false],
  ])('after the reply %j to a new code, the link rests: %s', async (reply, isSent) => {
    const { root, services, tap, find } = await open({ auth: 'SMS OTP' })
    // Replaced after the page has opened, so that it answers the request for a new code.
    vi.spyOn(services.ActionProcessor, 'setGlobalEvent').mockResolvedValue(reply)
    await tap('Send a new OTP')
    await new Promise(resolve => setTimeout(resolve))
    // The link is disabled and the toast shown together, or neither: after an error the customer
    // can ask again at once.
    expect([find<HTMLButtonElement>('.link')!.disabled, root.showToast]).toEqual([isSent, isSent])
  })
})

it('says that a request without a button can’t be sent, and asks for no proof', async () => {
  const props = { confirmLabel: undefined, onBack() {} }
  // The reply does ask for an OTP, yet without a label for the button no input may appear.
  const reply = { responsesList: [{ auth: 'SMS OTP' }] }
  document.body.replaceChildren()
  const { find } = await openPage(() => h(ConfirmPage, props), undefined, reply)
  expect(find('form')!.textContent).toContain('try again later')
  expect(find('form input')).toBeNull()
})

// An error record or an empty list leaves nothing to confirm. A plain record brings the button
// back, although `whyFailed` is still set.
it.each<[ResponseRecord[], number]>([
  [[{ errorMessage: 'Too much' }], 0],
  [[], 0],
  // Who comes back from a challenge.
  [[{ auth: '' }], 1],
])('after a failure has led here with the reply %j, %i buttons confirm', async (responsesList, count) => {
  const props = { confirmLabel: 'Confirm', onBack() {} }
  const fail = (_: unknown, { PageRoute }: Services) => void (PageRoute.current.whyFailed = 'Too much')
  document.body.replaceChildren()
  const { find } = await openPage(() => h(ConfirmPage, props), fail, { responsesList })
  expect(find('form')!.querySelectorAll('#submitButton')).toHaveLength(count)
  // The reason is shown exactly where the button is not: a count of 0 expects true, 1 expects
  // false.
  expect(find('form')!.textContent!.includes('Too much')).toBe(!count)
})

describe('approvers', () => {
  // Rule ONE needs '1' approver and TWO needs '2', as texts.
  const rules = ['ONE', 'TWO'].map((ruleId, at) => ({
    ruleId,
    ruleValue: ruleId,
    noOfApprovers: `${at + 1}`,
  }))
  // Makes one level for each user, with that user as its single choice: two names give two levels
  // to fill.
  const levels = (...users: string[]) => ({
    responsesList: [
      {
        userRoleDetails: users.map(userId => ({
          roleDetailDesc: 'Level',
          userRole: [{ userId, userIdValue: userId }],
        })),
      },
    ],
  })

  async function openRules() {
    // The first record asks for no proof, so the rule and its approvers are all that can be
    // marked.
    const page = await open({ auth: '' }, { ruleAuthority: [{ rules }] })
    const bank = vi.spyOn(page.services.ActionProcessor, 'setEvent')
    return { ...page, bank, corpModel: page.root.corpInit.corpModel }
  }

  it('of one rule are not sent with another', async () => {
    const { bank, choose, confirm, corpModel } = await openRules()
    expect(await confirm()).toEqual([RULE])
    // The replies are used up in the order of the choices: two levels for TWO, then one for ONE.
    bank.mockResolvedValueOnce(levels('suresh', 'anita')).mockResolvedValueOnce(levels('vikram'))
    await choose(RULE, 'TWO')
    await choose(levelModel(0), 'suresh')
    await choose(levelModel(1), 'anita')
    await choose(RULE, 'ONE')
    // 'suresh' was chosen at this level under TWO. Under ONE the level must count as empty again.
    expect(await confirm()).toEqual([levelModel(0)])
    await choose(levelModel(0), 'vikram')
    await confirm()
    expect(corpModel.selectedRoleasString).toBe('vikram')
  })

  it('that the bank could not name make the customer choose the rule again', async () => {
    const { bank, choose, confirm, corpModel } = await openRules()
    bank.mockResolvedValueOnce(levels('suresh', 'anita')).mockResolvedValueOnce(undefined)
    await choose(RULE, 'TWO')
    await choose(RULE, 'ONE')
    // The second reply is undefined. The levels of TWO must not stay under ONE, so the list is
    // emptied and the rule itself is marked.
    expect([await confirm(), corpModel.userRoleDetails]).toEqual([[RULE], []])
  })

  it('are those of the rule that was chosen last', async () => {
    const { bank, choose, corpModel } = await openRules()
    // Holds the place until the promise below hands over its `resolve`.
    let answer = (_reply: EngineReply) => {}
    // The engine gives an event that was replaced the reply of the last one.
    bank.mockReturnValue(new Promise(resolve => (answer = resolve)))
    await choose(RULE, 'TWO')
    await choose(RULE, 'ONE')
    // Both choices have asked before anything is answered.
    expect(bank).toHaveBeenCalledTimes(2)
    // Settles both requests at once, as they share one promise.
    answer(levels('vikram'))
    // Polled, because the page handles the reply some time after the promise settles. A
    // `loopCount` of '1' belongs to ONE; TWO would need '2'.
    await expect.poll(() => corpModel).toMatchObject({ loopCount: '1', ...levels('vikram').responsesList[0] })
  })
})
