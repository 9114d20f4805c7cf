/*
 * Checks how the corporate model takes approval rules and approver levels from a reply, writes the
 * chosen approvers as one string, and tells which choices are missing. The offer helper builds a
 * reply, and offered feeds records to a started model and returns it with a function that picks
 * approvers. The later tests feed further replies to the same model, to show what is kept and what
 * a reset drops.
 */
import { expect, it } from 'vitest'
import { startedContext } from '@tests/fixtures/context'
import type { ResponseRecord } from '@/utils/connection/messages'

/** Rules "R1", "R2" …, each for as many approvers as its number says, and three levels. */
const offer = (count: number) => ({
  ruleAuthority: [
    {
      rules: Array.from({ length: count }, (_, at) => ({
        ruleId: `R${at + 1}`,
        ruleValue: `Rule ${at + 1}`,
        followHierarchy: 'Y',
        noOfApprovers: String(at + 1),
      })),
    },
  ],
  userRoleDetails: ['A', 'B', 'C'].map(user => ({
    roleDetailDesc: user,
    userRole: [{ userId: user, userIdValue: user }],
  })),
})

async function offered(...records: ResponseRecord[]) {
  const { corpModel } = (await startedContext()).root.corpInit
  corpModel.processCorpInit(records)
  // Picks at each given level the user in the same place of "ABC", so level 1 gets "B". Without
  // levels it only builds the string anew from the choices already there.
  function choose(...levels: number[]): string {
    for (const level of levels) {
      corpModel.userRoleDetails[level]!.selectedUserRole = 'ABC'[level]
      corpModel.updateSelectedRoleDetails(level)
    }
    corpModel.getSelectedRoleDetailsAsString()
    return corpModel.selectedRoleasString
  }
  return { corpModel, choose }
}

// A second record counts when the first has no rules, but a third is not looked at. A single rule
// is chosen at once, as "R1" is here, while two leave the choice empty.
it.each<[string, ResponseRecord[], object]>([
  ['the first record', [offer(2), offer(1)], { ruleCount: 2, selectedRuleId: '' }],
  ['the second', [{}, offer(1)], { selectedRuleId: 'R1', ruleAuthorityforSingle: 'Rule 1', loopCount: '1' }],
  ['the second, where every record has the member', [{ ruleAuthority: '' }, offer(1)], { ruleCount: 1 }],
  ['no later one', [{}, {}, offer(1)], { ruleCount: 0, userRoleDetails: [] }],
  [
    'one whose rule has only a text',
    [{ ruleAuthority: [{ rules: [{ ruleValue: 'Any two' }] }] }],
    { ruleCount: 1 },
  ],
  ['one without rules', [offer(0)], { ruleCount: 0, userRoleDetails: offer(0).userRoleDetails }],
])('takes rules and levels from %s', async (_title, records, expected) => {
  expect((await offered(...records)).corpModel).toMatchObject(expected)
})

// A skipped level before a chosen one is held by "-", and levels after the last chosen one are
// left out: 0 and 2 give "A|-|C", 0 alone gives "A".
it.each([
  [[0, 2], 'A|-|C'],
  [[0], 'A'],
  [[1], '-|B'],
  [[], ''],
])('sends the levels %j as "%s"', async (levels, text) => {
  expect((await offered(offer(1))).choose(...levels)).toBe(text)
})

it('asks for a rule, and then for as many approvers as it needs', async () => {
  const { corpModel, choose } = await offered(offer(2))
  expect(corpModel.missingChoices()).toEqual(['corpInit.corpModel.selectedRuleId'])
  corpModel.selectedRuleId = 'R2'
  corpModel.updateSelectedRuleDetails()
  // The index counts from zero and is kept as text, so the second rule has "1". The loop count is
  // its number of approvers.
  expect(corpModel).toMatchObject({ ruleIndex: '1', loopCount: '2' })
  choose(0)
  // Two entries are missing although one more approver is enough: the choice at level 2 clears
  // both.
  expect(corpModel.missingChoices()).toHaveLength(2)
  choose(2)
  expect(corpModel.missingChoices()).toEqual([])
})

it('has the rule chosen again only when its levels could not be asked for', async () => {
  const { corpModel } = await offered({ ruleAuthority: offer(2).ruleAuthority })
  corpModel.selectedRuleId = 'R2'
  // A reply that names no levels keeps the rule, whereas no reply at all makes it missing again.
  corpModel.takeLevels([{}])
  expect(corpModel.missingChoices()).toEqual([])
  corpModel.takeLevels()
  expect(corpModel.missingChoices()).toEqual(['corpInit.corpModel.selectedRuleId'])
})

it('keeps the levels of the chosen rule when the bank refuses the confirmation', async () => {
  const { corpModel } = await offered(offer(2))
  corpModel.selectedRuleId = 'R2'
  corpModel.takeLevels([{ userRoleDetails: [{ roleDetailDesc: 'Of rule 2' }] }])
  // The refusal carries neither rules nor levels, so the levels that came for "R2" must outlast
  // it.
  corpModel.processCorpInit([{ errorMessage: 'Wrong password' }])
  expect(corpModel.userRoleDetails).toMatchObject([{ roleDetailDesc: 'Of rule 2' }])
})

it('keeps the offer and the choices for a page that opens again, until the reset', async () => {
  const { corpModel, choose } = await offered(offer(1))
  choose(1)
  corpModel.processCorpInit([{}])
  expect([corpModel.userRoleDetails[1]!.selectedUserRole, choose()]).toEqual(['B', '-|B'])
  // The same offer sent again keeps the choice too, not only an empty record.
  corpModel.processCorpInit([offer(1)])
  expect(corpModel.userRoleDetails[1]!.selectedUserRole).toBe('B')
  corpModel.resetCorpInitDetails()
  // After the reset the same empty record finds nothing to keep, so count, rule and string are
  // blank.
  corpModel.processCorpInit([{}])
  expect([corpModel.ruleCount, corpModel.selectedRuleId, choose()]).toEqual([0, '', ''])
})
