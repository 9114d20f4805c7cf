/*
 * Checks what a customer can change about a card: its switches, the limit of a single card, and
 * the limits of all cards in one list. Bank replies go straight into the services, and the tests
 * read the state that results, the event raised on the page or the text of a dialog. Much of it is
 * about coming back: the `isBack` flags let a form keep its state for one opening, after which a
 * new reply has to win again.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest'
import type { RootScope } from '@/controllers/RootScope'
import { startedContext } from '@tests/fixtures/context'

let root: RootScope
let raised: ReturnType<typeof vi.fn>
let told: () => string | undefined

beforeEach(async () => {
  const context = await startedContext()
  ;({ root } = context)
  // The spies also stop the real handlers, so no event is carried out and no dialog opens.
  raised = vi.spyOn(context.page, 'setEvent').mockReturnValue() as never
  const dialog = vi.spyOn(context.services.UIControlsService, 'showDialogBox').mockReturnValue()
  // Looks up the second argument of the latest dialog when it is called, so it can be set up here
  // before any dialog has been shown. It gives undefined if there was none.
  told = () => dialog.mock.lastCall?.[1]
})

/**
 * The cast to `never` fits the parameter of each method, whatever kind of reply that declares.
 */
const reply = (record: object) => ({ responsesList: [record] }) as never

describe('the switches of a card', () => {
  // The comparison is exact: a small "y" leaves the switch off, though the letter itself is kept
  // in `domEcm`. A flag that the reply lacks also means off, as `intCclStatus` shows, and so do an
  // empty text and null.
  it('are on for "Y" alone', () => {
    const { services } = root
    services.openSwitches(reply({ atmDomFlag: 'Y', posDomFlag: 'N', eCommDomFlag: 'y', atmIntFlag: 'Y' }))
    const on = { domAtmStatus: true, domPosStatus: false, domEcmStatus: false, intAtmStatus: true }
    expect(services).toMatchObject({ ...on, domAtm: 'Y', domEcm: 'y' })
    expect(services.enableDisableDC).toMatchObject({ ...on, intCclStatus: false })
    services.openSwitches(reply({ atmDomFlag: '', atmIntFlag: null }))
    expect(services.enableDisableDC).toMatchObject({ domAtmStatus: false, intAtmStatus: false })
  })

  // `shown` has one number for each group of switches. "DOM" has a single group and the others
  // have two, and "N" for `IsContactLess` takes one of the four switches out of each. Where the
  // bank says nothing of either, everything is shown.
  it.each([
    { cardType: 'DOM', IsContactLess: 'Y', shown: [4] },
    { cardType: 'DOM', IsContactLess: 'N', shown: [3] },
    { cardType: 'INT', IsContactLess: 'N', shown: [3, 3] },
    { cardType: '', IsContactLess: '', shown: [4, 4] },
  ])('are those that it has: $cardType, $IsContactLess', ({ shown, ...card }) => {
    root.services.parseDCStatus([card])
    expect(root.services.cardSwitches().map(({ switches }) => switches.length)).toEqual(shown)
  })

  it('stay as they were chosen when the customer comes back with the reply of another page', () => {
    const { services } = root
    services.openSwitches(reply({ atmDomFlag: 'N' }))
    services.enableDisableDC.domAtmStatus = true
    services.enableDisableDC.isBack = true
    // A reply without any flags, from a page in between. The entry of the customer has to survive
    // it, and still count as a change against the "N" that the bank sent first.
    services.openSwitches(reply({ auth: 'SMS OTP' }))
    expect(services.enableDisableDC.domAtmStatus).toBe(true)
    expect(services.changedSwitches()).toMatchObject([{ switches: [{ name: 'domAtmStatus' }] }])
    // The flag has been used up by now, so the reply is taken in full and no change is left.
    services.openSwitches(reply({ atmDomFlag: 'N' }))
    expect(services.changedSwitches()).toEqual([])
  })

  it('are never those that were chosen for another card', () => {
    const { services } = root
    const { enableDisableDC } = services
    services.openSwitches(reply({ atmIntFlag: 'N' }))
    Object.assign(enableDisableDC, { intAtmStatus: true, isBack: true })
    // From here on another card may be meant, so neither the chosen switch nor `isBack` may carry
    // over. The failed reply leaves the state unknown instead of showing the old one, and the next
    // good reply fills it afresh.
    enableDisableDC.continueClick()
    services.openSwitches(reply({ errorMessage: 'Try again later.' }))
    expect(enableDisableDC.isKnown).toBe(false)
    services.openSwitches(reply({ atmIntFlag: 'N' }))
    expect(enableDisableDC).toMatchObject({ isKnown: true, intAtmStatus: false })
  })
})

describe('the limit of a card', () => {
  // The amount is the second part between the bars, whether two or three parts arrive. "25000" has
  // no bar, so no limit can be shown, but the field still opens: that depends only on the value
  // not being empty.
  it.each([
    { standardValue: 'INR|25,000.00', standardLimit: '25,000.00', opens: true },
    { standardValue: 'ATM|25,000.00|INR', standardLimit: '25,000.00', opens: true },
    { standardValue: '25000', standardLimit: '', opens: true },
    { standardValue: '', standardLimit: '', opens: false },
  ])('is read from "$standardValue"', ({ standardValue, standardLimit, opens }) => {
    const { changeDCLimit } = root.services
    changeDCLimit.onContinueSuccess(reply({ standardValue }))
    expect(changeDCLimit).toMatchObject({ standardLimit, limitEditFlag: opens })
  })

  // The chosen card stays, but the PIN, the new limit and the open field go, so the bank has to be
  // asked again before another limit can be entered.
  it('is entered once for each time that the card was shown', () => {
    const { changeDCLimit } = root.services
    changeDCLimit.onContinueSuccess(reply({ standardValue: 'INR|25,000.00' }))
    Object.assign(changeDCLimit, { selectedCard: 'XXXX2310', cardPin: '4321', newUserLimit: '5' })
    changeDCLimit.forgetProof()
    expect(changeDCLimit).toMatchObject({ selectedCard: 'XXXX2310', cardPin: '', newUserLimit: '' })
    expect(changeDCLimit.limitEditFlag).toBe(false)
  })

  it('is asked for anew with another account', () => {
    const { changeDCLimit } = root.services
    // Filled before the limit is read, so that each field has something to lose when the new list
    // arrives.
    Object.assign(changeDCLimit, { selectedCard: 'XXXX2310', expiryMonth: '08', newUserLimit: '5' })
    changeDCLimit.onContinueSuccess(reply({ standardValue: 'INR|25,000.00' }))
    // The second entry has no card number and is dropped. Taking over a list also empties all that
    // belonged to the card chosen before.
    changeDCLimit.parseCardList(reply({ debitCardList: [{ cardNumber: 'XXXX1' }, { accountIndex: '2' }] }))
    expect(changeDCLimit).toMatchObject({
      cardList: [{ cardNumber: 'XXXX1' }],
      ...{ selectedCard: '', expiryMonth: '', standardLimit: '', newUserLimit: '', limitEditFlag: false },
    })
  })
})

describe('the limits of all cards in one list', () => {
  const offer = {
    accountsList: [{ accountIndex: '0' }],
    debitCardList: [{ debitCardIndex: '0' }],
    debitCardLimitsList: [{ newLimit: '' }, { newLimit: '' }],
  }

  it('are sent as numbers once one has changed', () => {
    const { services } = root
    const { changeDCLimitModel: model } = services
    root.homeCurrencyCode = 'INR'
    services.changeDCLimitInitGetAcc([offer])
    // Nothing has been edited yet, so this explains itself in a dialog and must not raise the
    // event.
    services.errMsg()
    expect(told()).toContain('not changed')
    expect(raised).not.toHaveBeenCalled()

    // The steps of one edit, for the second card: its currency, the typed amount, then the mark
    // that something has changed. "1,500.50" becomes "1500.5", while the untouched first limit
    // stays empty.
    services.setCurrency(1, 'INR')
    services.convertToMoney(1, '1,500.50')
    services.changeValue(1)
    services.errMsg()
    expect(raised).toHaveBeenCalledWith('onDCConfirmClick')
    expect(model).toMatchObject({
      isChanged: 'changed',
      debitCardList: [{ newLimit: '' }, { newLimit: '1500.5' }],
    })
    services.initChangeDCLimitConfirm([
      { debitCardNewLimitsList: [{ newLimit: '' }, { newLimit: '1,500.50' }] },
    ])
    // The confirmation brings formatted texts again, which become numbers here, both in `newLimit`
    // and in the reply kept in `auth`. An empty limit stays empty and doesn't turn into 0, which
    // would read as a limit of nothing.
    model.unFormatNumbers()
    expect(model.newLimit).toEqual(['', 1500.5])
    expect(model.auth.debitCardNewLimitsList).toEqual([{ newLimit: '' }, { newLimit: 1500.5 }])
  })

  // In "1.500,5" the point groups the thousands and the comma begins the decimals, so the result
  // is 1500.5. The currency is set before the amount is converted.
  it('stay numbers where a point stands between the thousands', () => {
    const { changeDCLimitModel: model } = root.services
    root.services.setCurrency(0, 'EUR')
    root.services.convertToMoney(0, '1.500,5')
    model.unFormatNumbers()
    expect(model.newLimit).toEqual([1500.5])
  })

  // "B" counts as online like "O", but leaves the event and the request name empty, so `isOnline`
  // alone doesn't tell which event to send.
  it.each([
    ['O', { isOnline: true, eventExe: 'SubmitToHost', hifReqID: 'CHANGEDEBITCARDLIMITS_SUBMITTOHOST' }],
    ['F', { isOnline: false, eventExe: 'SubmitToRm', hifReqID: 'CHANGEDEBITCARDLIMITS_SUBMITTORM' }],
    ['B', { isOnline: true, eventExe: '', hifReqID: '' }],
  ])('go the way of the request mode %s', (requestMode, way) => {
    root.services.initChangeDCLimitConfirm([{ requestMode }])
    expect(root.services.changeDCLimitModel).toMatchObject(way)
  })

  // The numbers are the sizes of the three lists after the first opening. All start empty, so 0
  // means that a list was kept and the offer not taken: `isBack` keeps the accounts, `isBack2` the
  // cards and `isBack3` all three.
  it.each([
    ['isBack', 0, 1, 2],
    ['isBack2', 1, 0, 2],
    ['isBack3', 0, 0, 0],
  ] as const)(
    'keep what they had when the customer comes back once with %s',
    (flag, accounts, cards, limits) => {
      const { services } = root
      const sizes = () => [
        services.changeDCLimitInitResponse.accountDetailList.length,
        services.changeDCLimitInitResponse.debitCardList.length,
        services.changeDCLimitModel.debitCardList.length,
      ]
      services.changeDCLimitModel[flag] = true
      services.changeDCLimitInitGetAcc([offer])
      expect(sizes()).toEqual([accounts, cards, limits])
      // The same offer once more. The flag is spent, so each list is filled now.
      services.changeDCLimitInitGetAcc([offer])
      expect(sizes()).toEqual([1, 1, 2])
      services.resetChangeDCLimitModel()
      expect(sizes()).toEqual([0, 0, 0])
    },
  )
})
