/*
 * Starts both kinds of choice with an error under their model on the root, and checks that
 * choosing takes the mark away.
 */
import { h, nextTick, type VNode } from 'vue'
import { expect, it } from 'vitest'
import { openPage } from '@tests/fixtures/context'
import OneOf from './shapes/OneOf.vue'
import TickRow from './shapes/TickRow.vue'

const model = 'payee.choice'
const choices = [{ value: 'A', text: 'First' }]

it.each<[string, () => VNode]>([
  ['[role=radiogroup]', () => h(OneOf, { model, label: 'Which', choices, modelValue: '' })],
  ['[type=checkbox]', () => h(TickRow, { model, text: 'I agree', modelValue: false })],
])('marks %s as wrong until the customer chooses', async (marked, choice) => {
  const { find } = await openPage(choice, root => (root.pageErrorArr[model] = 'emptyField'))
  const isMarked = () => find(marked)!.getAttribute('aria-invalid')
  expect(isMarked()).toBe('true')
  find('input')!.click()
  // The watcher that clears the error and the redraw of the attribute run after the click; without
  // this wait the old 'true' would be read.
  await nextTick()
  expect(isMarked()).toBe('false')
})
