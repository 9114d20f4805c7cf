/*
 * Checks what a list page says when it has nothing to list. "None" is a claim about the customer's
 * data, so it must give way to a note with a retry when a list failed to load, to the result of a
 * search, or to the failure that led to the page.
 */
import { h, nextTick, ref } from 'vue'
import { expect, it } from 'vitest'
import { openPage } from '@tests/fixtures/context'
import EmptyNote from './EmptyNote.vue'
import ListPage from './ListPage.vue'
import NoChoice from './NoChoice.vue'

const list = { payees: [] }
const error = { errorMessage: 'Not now' }
/**
 * `textContent` joins the sentence and the label after it without a blank.
 */
const NOTE = 'Some of this page could not be loaded.Try again'

// A failure counts against the lists when a list came along with it. An error alone, or no reply
// at all, still shows 'None'.
it.each([
  ['every list has come', [list, list], 'None'],
  ['one is missing', [list, error], NOTE],
  ['the first is missing', [{ errors: [{ code: 'E1' }] }, list], NOTE],
  ['the first record tells of the missing one', [{ ...list, ...error }, error], NOTE],
  ['something else has failed', [error], 'None'],
  ['the reply is odd', null, 'None'],
])('says that there is nothing only when all is known: %s', async (_, responsesList, shown) => {
  const { find } = await openPage(
    () => h(ListPage, { title: 'Payees', emptyText: 'None', onBack() {}, onRetry() {} }),
    undefined,
    { responsesList },
  )
  // Joins all the notes beside each other, so a second one would show up in the comparison.
  const articles = find('article')!.parentElement!.querySelectorAll('article')
  expect(Array.from(articles, one => one.textContent).join('')).toBe(shown)
})

it('says how to begin, or that a search has found nothing', async () => {
  // A ref, so that the same page is rendered again when the search begins.
  const search = ref('')
  const { find } = await openPage(() =>
    h(ListPage, { title: 'Payees', search: search.value, onBack() {} }, () =>
      h(EmptyNote, { text: 'Add one first.' }),
    ),
  )
  expect(find('article')!.textContent).toBe('Add one first.')
  search.value = 'Ravi'
  await nextTick()
  expect(find('article')!.textContent).toContain('Nothing was found.')
})

it.each(['', 'The service is closed.'])(
  'says that a list or a field is empty only where no failure has led to it: "%s"',
  async whyFailed => {
    document.body.replaceChildren()
    const text = 'You have none.'
    await openPage(
      () => [h(EmptyNote, { text }), h(NoChoice, { text })],
      (_, { PageRoute }) => void (PageRoute.current.whyFailed = whyFailed),
    )
    const notes = Array.from(document.querySelectorAll('[role=status]'), note => note.textContent)
    // One result is from EmptyNote, the other from NoChoice. An empty reason counts as no failure,
    // and the text of their own stands.
    expect(notes).toEqual([whyFailed || text, whyFailed || text])
  },
)
