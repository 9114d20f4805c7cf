/*
 * Tests the form behind UPI payments and collect requests: checking typed addresses and remarks,
 * taking what the bank has understood, and keeping choices while lists are loaded again. The tests
 * work on the view model without a page.
 */
import { describe, expect, it } from 'vitest'
import { startedContext } from '@tests/fixtures/context'
import { NOT_REGISTERED, REGISTERED } from './UpiPaymentForm'

/**
 * One context serves the whole file, so what a test leaves on `payee` or `root` is still there for
 * the next.
 */
const { root } = await startedContext(['UPI'])
const { payee } = root

// True means a fault, despite the method's name, and an empty address has none. The first fault
// found decides: "ravi" also lacks the @, yet is of kind 1. Kind 2 is for anything but exactly one
// @, 3 for a space, 4 for the part before the @ and 5 for the part after it.
it.each([
  ['', false, ''],
  ['ravi', true, '1'],
  ['ravi.kumar', true, '2'],
  ['ravi@kumar@kaverin', true, '2'],
  ['ravi kumar@kaverin', true, '3'],
  ['.ravi@kaverin', true, '4'],
  ['<b>ravi@kaverin', true, '4'],
  ['ravi.kumar@', true, '5'],
  ['ravi.kumar@kaverin.', true, '5'],
  ['ravi.kumar@kaverin.in', false, ''],
  ['30771204712@KVRN0001207.ifsc.npci', false, ''],
  ['Ravi_Kumar-2@kaverin', false, ''],
])('finds in the address "%s" a fault (%s) of the kind "%s"', (address, isFaulty, kind) => {
  expect([payee.payeeModel.ValidateVpaBenficiary(address), payee.UPIErrorType]).toEqual([isFaulty, kind])
})

describe('remarks', () => {
  // Letters of any script shown here pass, also with the invisible joiner U+200D that some scripts
  // need within words. Here true means valid, the reverse of the address check.
  it.each(['UPI', 'Seeds no. 12', 'بذور', 'വിത്ത്\u200d', 'Año nuevo - 2'])('go with "%s"', remarks => {
    expect(payee.validateRemarks(remarks)).toBe(true)
    expect(root.pageErrorArr['payee.sendMoneyRemarks']).toBeFalsy()
  })

  it.each(['', '<b>seeds</b>', 'seeds & more'])('are marked when they are "%s"', remarks => {
    expect(payee.validateRemarks(remarks, 'payee.collectMoneyRemarks')).toBe(false)
    expect(root.pageErrorArr['payee.collectMoneyRemarks']).toBeTruthy()
    // The marks lie on the shared `root` and would otherwise outlast this test.
    root.resetPageError()
  })
})

it('shows whom and how much the bank has understood, but takes nobody else for a payee from the list', () => {
  const seedShop = { payeeVPA: 'seedshop@malvera', amount: 'INR|102.50' }
  const reply = { responsesList: [seedShop] }
  Object.assign(payee, {
    selectedPayeeVPAForSM: 'seeds@malvera',
    payeeVPANameForSM: 'Ravi',
    sendMoneyAmount: '100',
  })
  // The second argument is the address of a payee chosen from the list. The bank names another
  // one, so the reply is refused and nothing changes. With no such address it is taken whole: the
  // name is emptied because the reply has none, and the amount becomes 102.50 in place of the
  // typed 100.
  expect(payee.takeCheckedParty(reply, 'ravi.kumar@kaverin')).toBe(false)
  expect(payee.selectedPayeeVPAForSM).toBe('seeds@malvera')
  expect(payee.takeCheckedParty(reply, '')).toBe(true)
  expect([payee.selectedPayeeVPAForSM, payee.payeeVPANameForSM, payee.amountToSend]).toEqual([
    seedShop.payeeVPA,
    '',
    seedShop.amount,
  ])
})

it('keeps the lists of a reply that brings none, and forgets what was wrong once a payee is chosen', () => {
  const own = { vpaIndex: '0', vpaId: 'nisha@dravelin' }
  const ravi = { vpaPayeeIndex: 'UP1', beneficiaryAccount: 'ravi.kumar@kaverin' }
  const reply = (record: object) => ({ isSuccessful: true, responsesList: [record] }) as never
  payee.loadSMFromToAccountList(
    reply({ vpaList: [own], VPAPayeeAccountList: [ravi, { beneficiaryName: 'Nobody' }] }),
  )
  // A record without lists changes nothing. From the first reply only the payee without an index
  // was dropped.
  payee.loadSMFromToAccountList(reply({}))
  expect([payee.sendMoneyFromVPAList, payee.sendMoneyToVPAList]).toMatchObject([[own], [ravi]])

  // Holds true for a faulty address. Choosing a registered payee must clear it, after which only a
  // missing amount holds the form back.
  payee.isValidVpaBenf = payee.payeeModel.ValidateVpaBenficiary('ravi')
  payee.fetchRegisteredBenfList(NOT_REGISTERED)
  expect(payee.isUnready('100')).toBe(true)
  payee.fetchRegisteredBenfList(REGISTERED)
  expect([payee.isUnready('100'), payee.isUnready('')]).toEqual([false, true])
})

it('keeps the address and the payee that were chosen where the way back brings lists that count anew', () => {
  const form = (addresses: string[], payees: string[]) =>
    payee.loadSMFromToAccountList({
      responsesList: [
        {
          vpaList: addresses.map((vpaId, at) => ({ vpaId, vpaIndex: String(at) })),
          VPAPayeeAccountList: payees.map((beneficiaryAccount, at) => ({
            beneficiaryAccount,
            vpaPayeeIndex: String(at),
          })),
        },
      ],
    })
  form(['nisha@dravelin', 'shop@dravelin'], ['ravi@kaverin', 'seeds@malvera'])
  Object.assign(payee, { selectedFromVPA: '0', selectedToVPA: '1' })
  Object.assign(payee, { cmSelectedToVPA: '1', cmSelectedFromVPA: '0' })
  // Indexes are matched again by address: nisha@dravelin moves from 0 to 1, seeds@malvera from 1
  // to 0 and ravi@kaverin from 0 to 2. shop@dravelin is gone, so that choice becomes empty;
  // keeping its old index 1 would silently pick nisha@dravelin.
  form(['new@dravelin', 'nisha@dravelin'], ['seeds@malvera', 'new@kaverin', 'ravi@kaverin'])
  expect(payee).toMatchObject({ selectedFromVPA: '1', selectedToVPA: '0' })
  expect(payee).toMatchObject({ cmSelectedToVPA: '', cmSelectedFromVPA: '2' })
})
