/*
 * Checks how the lists of past and scheduled transfers behave: choosing what to search for, taking
 * the transfers that a reply brings, sorting them by day, and stopping a scheduled one. Before
 * each test a newly started context supplies root, and most tests drive its view models directly
 * with hand-made replies. Spies stand in for the dialog box and the page's event, so told and
 * raised show what the customer would read and which event would go out. State stays on the view
 * models between the steps of one test, so the order of the calls there is part of what is
 * checked.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest'
import type { RootScope } from '@/controllers/RootScope'
import MoveMoneyCompleteTransfersListPage from '@/navigation/pastTransfers/resources/MoveMoneyCompleteTransfersListPage.vue'
import { openPage, startedContext } from '@tests/fixtures/context'
import { read } from '@/utils/connection/blanks'
import { landingRecord, type ScheduledTransfer } from './replies'

let root: RootScope
let told: () => string | undefined
let raised: () => string | undefined

beforeEach(async () => {
  const context = await startedContext()
  ;({ root } = context)
  // Without an argument mockReturnValue makes the spy answer undefined in place of running the
  // real method, so no dialog opens and the real setEvent doesn't run.
  const dialog = vi.spyOn(context.services.UIControlsService, 'showDialogBox').mockReturnValue()
  const event = vi.spyOn(context.page, 'setEvent').mockReturnValue()
  // There is no last call until a spy is first called, so both readers then answer undefined,
  // which is how a test shows that nothing was told or raised.
  told = () => dialog.mock.lastCall?.[1]
  raised = () => event.mock.lastCall?.[0]
})

/**
 * Reads the transfer through landingRecord rather than casting it, so the fields that a test
 * leaves out are treated as in a reply. The list passed in has exactly one element, which is why
 * the index 0 can be asserted.
 */
const scheduled = (transfer: object): ScheduledTransfer =>
  read(landingRecord, { scheduleList: [transfer] }).scheduleList![0]!

describe('the search', () => {
  // One record with the own accounts under the given indexes and two destinations. Everybody has
  // neither an index nor types, while Joseph brings 11, P and PMT.
  const choices = (...indexes: number[]) => [
    {
      fromAccount: indexes.map(index => ({ index, accountNumber: `account ${index}` })),
      toAccount: [
        { description: 'Everybody' },
        { description: 'Joseph', toType: 'P', txnType: 'PMT', index: 11 },
      ],
    },
  ]

  // The choice of all accounts takes the index after the last account: 0, 1, 2 gives 3, and 1, 2,
  // 3 gives 4. The second row rules out the mere count of accounts, as 3 would already belong to
  // the last one.
  it.each([
    [[0, 1, 2], 3],
    [[1, 2, 3], 4],
  ])('of the accounts %j has the choice of all under the index %i', (indexes, all) => {
    const { common } = root.moveMoney
    common.beginSearch('Complete')
    common.initSearchPage(choices(...indexes))
    expect(common.searchFromList).toHaveLength(4)
    expect(common.searchFromList.at(-1)).toMatchObject({ index: all, accountNumber: 'All accounts' })
    expect(common).toMatchObject({ selectedSearchFrom: String(all), selectedSearchTo: 'Everybody' })
  })

  it('sends what is chosen, and nothing of it once all accounts are shown again', () => {
    const { common } = root.moveMoney
    // Runs both populate methods before it reads, since they turn the two selections into the four
    // fields.
    const criteria = () => {
      common.populateFromDetails()
      common.populateToDetails()
      const { selectedFromIndex, selectedToIndex, selectedToType, selectedToTxnType } = common
      return [selectedFromIndex, selectedToIndex, selectedToType, selectedToTxnType]
    }
    // The choice of all accounts has the index 2 here, but it must be sent as a blank like
    // Everybody, not as that index.
    const none = ['', '', '', '']
    common.beginSearch('Schedule')
    common.initSearchPage(choices(0, 1))
    expect(criteria()).toEqual(none)

    Object.assign(common, { selectedSearchFrom: '1', selectedSearchTo: 'Joseph' })
    common.scheduleSearchFromDate = new Date(2025, 2, 9)
    expect(criteria()).toEqual(['1', '11', 'P', 'PMT'])
    common.resetSearchData()
    // Read directly and not through criteria(), so the blanks are shown to come from
    // resetSearchData itself and not from populating anew.
    const { selectedFromIndex, selectedToType, scheduleSearchFromDate } = common
    expect([selectedFromIndex, selectedToType, scheduleSearchFromDate]).toEqual(['', '', null])
    expect(criteria()).toEqual(none)
  })

  it.each([
    ['Schedule', 'scheduleSearch', 'onScheduleSearchClick', 'onScheduleSearchBackClick'],
    ['Complete', 'completeSearch', 'onCompleteTransferSearchClick', 'onCompleteTransfersSearchBackClick'],
    ['Incomplete', 'search', 'onInCompleteTransferSearchClick', 'onInCompleteTransfersSearchBackClick'],
  ] as const)('of the list %s refuses an end before the start', (list, dates, event, back) => {
    const { common, schedule } = root.moveMoney
    common.beginSearch(list)
    // Asks for the lists to be kept, so that the end of this test can show that an accepted search
    // no longer does so.
    common.keepLists(true)
    // Date counts months from 0, so the start is 2 April 2025 and the end 31 March. By the day
    // alone, 2 before 31, the order would look right, so the month has to count.
    const [start, end] = [new Date(2025, 3, 2), new Date(2025, 2, 31)]
    Object.assign(common, { [`${dates}FromDate`]: start, [`${dates}ToDate`]: end })
    common.submitSearch()
    // A refusal raises no event, tells the reason, marks the field of the end date alone and
    // leaves both dates as they were entered.
    expect([raised(), told()]).toEqual([undefined, expect.stringContaining('must not be after')])
    expect(Object.keys(root.pageErrorArr)).toEqual([`moveMoney.common.${dates}ToDate`])
    expect(common).toMatchObject({ [`${dates}FromDate`]: start, [`${dates}ToDate`]: end })

    // An emptied date field holds this text.
    Object.assign(common, { [`${dates}ToDate`]: 'null' })
    // With the text 'null' as its end the search is open-ended, so the same start is now accepted.
    common.submitSearch()
    // Compares just the name of the event, which ends at the first bar.
    expect([raised()?.split('|')[0], common.getSearchBackClickEvent()]).toEqual([event, back])
    expect(schedule.backFromSearch).toBe(false)
  })
})

// In the two numeric formats an order by plain text would fail, as 05 and 11 January 2025 would
// come before 28 December 2024. In the third the months are written in capitals and must still be
// understood.
it.each(['dd-MM-yyyy', 'dd/MM/yyyy', 'MMM dd, yyyy'])('sorts by the days that %s names', userDateFormat => {
  const { common } = root.moveMoney
  const texts = {
    'dd-MM-yyyy': ['28-12-2024', '05-01-2025', '11-01-2025'],
    'dd/MM/yyyy': ['28/12/2024', '05/01/2025', '11/01/2025'],
    'MMM dd, yyyy': ['DEC 28, 2024', 'JAN 05, 2025', 'JAN 11, 2025'],
  }[userDateFormat]!
  common.dateFormat = userDateFormat
  // The rows go in with the latest first. The empty text names no day and has to come last.
  expect(common.byDay([texts[2]!, '', texts[0]!, texts[1]!], day => day)).toEqual([...texts, ''])
})

it('opens one past transfer at a time, and keeps the list on the way back from the search', () => {
  const { common, compInCompTransfers: past } = root.moveMoney
  const reply = (...names: string[]) => [{ completeTransferList: names.map(nickName => ({ nickName })) }]
  past.initMoveMoneyCompTransferList(reply('a', 'b', 'c'))
  // Opening row 2 must close row 1, or indexOf would still find 1. Choosing row 2 again closes it,
  // so no row is open and the answer is -1.
  const seen = [1, 2, 2].map(row => {
    past.expandComTransfer(row)
    return past.comDisplayList.indexOf(true)
  })
  expect(seen).toEqual([1, 2, -1])

  // The same empty reply is used twice: while the lists are kept the three transfers stay, and
  // afterwards it empties the list.
  common.keepLists(true)
  past.initMoveMoneyCompTransferList(reply())
  expect(past.compTransferList).toHaveLength(3)
  common.keepLists(false)
  past.initMoveMoneyCompTransferList(reply())
  expect(past.compTransferList).toEqual([])
})

it('shows what its reply brings when it opens next, after a list that was kept', async () => {
  // Handed to openPage so that the page starts with a wish to keep the lists left over from
  // before. The next reply must show all the same.
  const keep = ({ moveMoney }: RootScope) => moveMoney.common.keepLists(true)
  const { moveMoney } = (await openPage(MoveMoneyCompleteTransfersListPage, keep)).root
  moveMoney.common.initSearchPageResult([{ scheduleList: [{}] }])
  expect(moveMoney.schedule.scheduleList).toHaveLength(1)
})

describe('a scheduled transfer', () => {
  it('stands in the first list of a reply, or in none', () => {
    const { common, schedule } = root.moveMoney
    const reply = (...lists: string[][]) =>
      lists.map(names => ({ scheduleList: names.map(toAccount => ({ toAccount })) }))
    const shown = () => schedule.scheduleList.map(({ toAccount }) => toAccount)
    // The empty record has no list and is passed over. Of the two lists that follow, the first
    // alone counts, so c is not shown.
    common.initSearchPageResult([{}, ...reply(['a', 'b'], ['c'])])
    expect(shown()).toEqual(['a', 'b'])
    // A reply without any list leaves the shown transfers alone, whereas an empty first list is a
    // result in itself and clears them, even with c behind it.
    common.initSearchPageResult([{ message: 'no lists' }])
    expect(shown()).toEqual(['a', 'b'])
    common.initSearchPageResult([{}, ...reply([], ['c'])])
    expect(shown()).toEqual([])
    // Outside a search the lists of all records are joined, and the first transfer of the joined
    // list is selected: nothing, c and d give c and d, with c selected.
    schedule.initScheduleTransferListPage(reply([], ['c'], ['d']))
    expect([shown(), schedule.selectedScheduleItem?.toAccount]).toEqual([['c', 'd'], 'c'])
    // After a search the first list alone is taken, here e. The flag is used up by that one reply.
    common.fromSearchResult = true
    schedule.initScheduleTransferListPage(reply(['e'], ['c'], ['d']))
    expect([shown(), common.fromSearchResult]).toEqual([['e'], false])
  })

  it('shows no rule and is asked about under no name of the one before', () => {
    const { schedule } = root.moveMoney
    schedule.choose(scheduled({ existingFreqType: 'R', billBeneficiaryName: 'Amma' }))
    const details = { recurringFrequency: 'Every month', selectedHolCriteriaDesc: 'Pay the day before' }
    schedule.initScheduleTransferDetailsPage([details])
    schedule.initStopConfirmationAlert()
    // The way back from the question brings another reply.
    schedule.initScheduleTransferDetailsPage([{ auth: 'SMS OTP' }])
    // The second reply tells no rule, so the details of the first must survive it, and the
    // question still names Amma.
    expect(schedule).toMatchObject({ DetailsModel: details, stopConfirmationAlertMsg: 'Amma' })

    // This transfer has neither a rule nor a name, so anything shown now would be left over from
    // Amma's.
    schedule.choose(scheduled({}))
    schedule.initScheduleTransferDetailsPage([{}])
    schedule.initStopConfirmationAlert()
    expect([schedule.DetailsModel, schedule.stopConfirmationAlertMsg]).toEqual([undefined, ''])
  })

  const [NEXT, ALL] = [true, false]
  // Each row gives the kind, whether only the next payment is stopped, the type, the key of the
  // question, and the events for yes and for the authorisation. Only a capital R counts as
  // repeating: O, r and a blank are single, and for them the second value changes nothing. The
  // type ABN has no events, so both are undefined.
  it.each<[string, boolean, string, string, string?, string?]>([
    ['R', NEXT, 'BN', 'next', 'onBeneficiaryImmediateStopClick', 'onBeneficiaryImmediateAuthClick'],
    ['R', NEXT, 'BL', 'next', 'onBillImmediateStopClick', 'onBillImmediateAuthClick'],
    ['R', NEXT, 'CC', 'next', 'onCreditCardImmediateStopClick', 'onCreditCardImmediateAuthClick'],
    ['R', NEXT, 'SL', 'next', 'onSelfImmediateStopClick', 'onSelfImmediateAuthClick'],
    ['R', ALL, 'BN', 'repeating', 'onBeneficiaryCompleteStopClick', 'onBeneficiaryCompleteAuthClick'],
    ['R', ALL, 'BL', 'repeating', 'onBillCompleteStopClick', 'onBillCompleteAuthClick'],
    ['R', ALL, 'CC', 'repeating', 'onCreditCardCompleteStopClick', 'onCreditCardCompleteAuthClick'],
    ['R', ALL, 'SL', 'repeating', 'onSelfCompleteStopClick', 'onSelfCompleteAuthClick'],
    ['R', ALL, 'ABN', 'repeating'],
    ['O', NEXT, 'BN', 'single', 'onSingleBeneficiaryStopClick', 'onBeneficiaryCompleteAuthClick'],
    ['r', ALL, 'BL', 'single', 'onSingleBillStopClick', 'onBillCompleteAuthClick'],
    ['', ALL, 'CC', 'single', 'onSingleCreditCardStopClick', 'onCreditCardCompleteAuthClick'],
    ['O', ALL, 'SL', 'single', 'onSingleSelfStopClick', 'onSelfCompleteAuthClick'],
  ])(
    'of the kind "%s", stopped only once: %s, to %s',
    (existingFreqType, onlyNext, type, text, yes, confirm) => {
      const { schedule } = root.moveMoney
      // The choice comes first and the flag before initConfirmationPage, because the question is
      // worded from the chosen transfer and from isStopImmediate.
      const event = schedule.choose(scheduled({ existingFreqType, type }))
      expect(event).toBe(
        existingFreqType === 'R' ? 'onScheduleRecurringSelectClick' : 'onScheduleSingleSelectClick',
      )
      schedule.isStopImmediate = onlyNext
      schedule.initConfirmationPage()
      expect(schedule.confirmationText).toBe(
        {
          next: 'Do you want to stop only the next payment of the repeating transfer due on',
          repeating: 'Do you want to stop the whole repeating transfer',
          single: 'Do you want to stop the whole transfer',
        }[text],
      )
      expect([schedule.getStopTransferYesEvent(), schedule.getStopTransferAuthEvent()]).toEqual([
        yes,
        confirm,
      ])
    },
  )
})
