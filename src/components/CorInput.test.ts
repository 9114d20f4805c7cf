import { h, nextTick } from 'vue'
import { expect, it } from 'vitest'
import { useRoot } from '@/controllers/inject'
import { openPage } from '@/navigation/fixture'
import CorInput from './CorInput.vue'
import type { FieldKind } from './fieldKinds'

const MODEL = 'fields.custid'

const openField = (type: FieldKind, maxLength?: string) =>
  openPage(() => {
    const { fields } = useRoot()
    return h(CorInput, {
      ...{ model: MODEL, type, maxLength, placeholder: 'Number' },
      modelValue: fields.custid,
      'onUpdate:modelValue': (value: string) => (fields.custid = value),
    })
  })

it.each<[FieldKind, string | undefined, string, string]>([
  ['text', '5', 'Ada Lovelace', 'Ada L'],
  ['password_text', undefined, ' se cret ', 'se cret'],
  ['password_num', '4', '1a2 345', '1234'],
])('%s, at most %s long, makes "%s" into "%s"', async (type, maxLength, typed, kept) => {
  const { root, type: write } = await openField(type, maxLength)
  expect(await write(MODEL, typed)).toBe(kept)
  expect(root.fields.custid).toBe(kept)
})

it('marks a mistake until the customer types again', async () => {
  const { root, find, type } = await openField('text')
  root.pageErrorArr = { [MODEL]: 'required' }
  await nextTick()
  expect(find('input')?.getAttribute('aria-invalid')).toBe('true')
  await type(MODEL, '1')
  expect(find('input')?.getAttribute('aria-invalid')).toBe('false')
  expect(root.pageErrorArr).toEqual({ [MODEL]: null })
})

it('shows a secret on demand, and has no dealings with the clipboard', async () => {
  const { find, tap } = await openField('password_text')
  const input = find<HTMLInputElement>('input')!
  expect(input.type).toBe('password')
  await tap('visibility')
  expect(input.type).toBe('text')
  const isAllowed = (event: string) => input.dispatchEvent(new Event(event, { cancelable: true }))
  expect(['cut', 'copy', 'paste'].filter(isAllowed)).toEqual([])
})
