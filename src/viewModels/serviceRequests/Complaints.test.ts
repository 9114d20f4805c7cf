/*
 * Drives the steps of a complaint against a started context whose engine never replies by itself.
 * Each raised event leaves a resolver in `answers`, so a case decides when a reply arrives and in
 * which order, and can check what has already changed before it. The last case mounts the form
 * page instead and submits it.
 */
import { beforeEach, expect, it } from 'vitest'
import FormPage from '@/navigation/complaints/resources/CrmRaiseComplaintInitPage.vue'
import type { EngineReply } from '@/utils/connection/messages'
import { openPage, startedContext } from '@tests/fixtures/context'
import type { ViewModelContext } from '../ViewModel'

let context: ViewModelContext
let services: ViewModelContext['root']['services']
/** Answers the events in the order in which they are raised. */
let answers: ((reply?: EngineReply) => void)[]

beforeEach(async () => {
  context = await startedContext(['complaints'])
  services = context.root.services
  answers = []
  context.services.ActionProcessor.setEvent = () => new Promise(resolve => answers.push(resolve))
})

/**
 * The first letter becomes the code, so names in one list need different initials: "Gold" gives
 * `G` with the value "Gold".
 */
const codes = (...names: string[]) => names.map(name => ({ Content: name[0], Value: name }))

it('drops a list that comes late for the choice before, and what was chosen below it', async () => {
  Object.assign(services, { crmSelectedCategoryType: 'x', crmSelectedCategorySubType: 'y' })
  services.crmCategoryList = [
    { Content: 'C', Value: 'Cards' },
    { Content: 'L', Value: 'Loans' },
  ]
  services.crmSelectedCategory = 'C'
  const first = services.mainCrmModuleCalls(2)
  services.crmSelectedCategory = 'L'
  const second = services.mainCrmModuleCalls(2)
  // Both are emptied as soon as step 2 is called, before a reply: "x" and "y" belonged to the
  // former category.
  expect([services.crmSelectedCategoryType, services.crmSelectedCategorySubType]).toEqual(['', ''])
  // The second request is answered first. The reply for "C" then finds "L" chosen and must leave
  // the list alone.
  answers[1]!({ responsesList: [{ categoryTypeList: codes('Gold', 'House') }] })
  answers[0]!({ responsesList: [{ categoryTypeList: codes('Paying') }] })
  await Promise.all([first, second])
  expect(services.crmCategoryTypeList.map(({ Value }) => Value)).toEqual(['Gold', 'House'])

  // A code of another list is not sent.
  for (const [code, sent] of [
    ['H', 'H|House'],
    ['P', ''],
  ]) {
    services.crmSelectedCategoryType = code!
    // Not awaited, because nobody answers this event. The codes to be sent are put together before
    // it is raised.
    void services.mainCrmModuleCalls(3)
    expect([services.crmSelectedCategoryHidden, services.crmSelectedCategoryTypeHidden]).toEqual([
      'L|Loans',
      sent,
    ])
  }
})

it('begins the next complaint with nothing entered, and keeps the lists and the codes of the last one', () => {
  // Neither is among the fields that `crmCleanAll` empties, so "C|Cards" outlasts the choice it
  // was made from.
  const kept = { crmCategoryList: codes('Cards'), crmSelectedCategoryHidden: 'C|Cards' }
  const entered = { crmSelectedCategory: 'C', crmRemarks: 'No cash', crmSolId: '100011', searchBranch: 'x' }
  Object.assign(services, kept, entered)
  services.crmCleanAll()
  expect(services).toMatchObject({
    ...kept,
    crmSelectedCategory: '',
    crmRemarks: '',
    crmSolId: '',
    searchBranch: '',
  })
})

it.each([
  ['12345', 0, ''],
  ['123456', 1, '678001'],
])('asks for the PIN code of the branch %s %d times', async (id, times, pinCode) => {
  Object.assign(services, { crmSolId: id, crmPincode: '680001', branchName: 'Thrissur Main' })
  const asked = services.mainCrmModuleCalls(5)
  expect(answers).toHaveLength(times)
  // With five digits no event was raised, so there is nothing to answer. The old PIN code goes all
  // the same, since the branch is forgotten before the length is checked.
  answers[0]?.({ responsesList: [{ zipCode: '678001' }] })
  await asked
  expect([services.crmPincode, services.branchName]).toEqual([pinCode, ''])
})

it('offers an account by the only number that the bank tells', () => {
  // Only this type has the accounts read from the reply.
  services.accountType = 'OPR'
  services.enterComplaint({ responsesList: [{ accountList: [{ accountNumberValue: '5011' }] }] })
  expect(services.crmAccountList).toMatchObject([{ accountNumber: '5011' }])
})

it('sends a nickname without its first blank, however often it is sent', async () => {
  services.crmAccountList = [
    { accountNumber: '', accountNumberValue: '5011', accountNickName: 'Farm and house money' },
  ]
  services.crmAccountNumber = '5011'
  // Step 7 starts from the listed nickname each time, not from its own result. Otherwise the
  // second run would give "Farmandhouse money".
  for (const step of [6, 7, 7]) await services.mainCrmModuleCalls(step)
  expect([services.crmAccountName, services.crmAccountNickName, services.crmSendAccount]).toEqual([
    'Farmand house money',
    'Farm and house money',
    'O',
  ])
})

it('sends the number that was typed for an account of another kind', async () => {
  const { root, events, find } = await openPage(FormPage, ({ services: form }) => {
    form.crmAccountList = [{ accountNumber: '', accountNumberValue: '5011', accountNickName: '' }]
    Object.assign(form, {
      accountType: 'OTH',
      crmOthAccountNumber: '123456789',
      crmSelectedCategorySubType: 'C111',
      crmSelectedState: 'Kerala',
    })
  })
  expect(find<HTMLInputElement>('[id="services.crmOthAccountNumber"]')?.value).toBe('123456789')
  find('form')!.dispatchEvent(new Event('submit'))
  // "F" comes from step 7, which finds the type "OTH".
  expect([events, root.services.crmSendAccount]).toEqual([['onCrmSubmitClick'], 'F'])
})
