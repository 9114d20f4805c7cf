import { addBehaviour } from '@/components/fields/filters'
import type { Extension } from '@/controllers/extensions'

const ZERO = 0x30
const NINE = 0x39

/** The filter itself has done its work by the time a key is released. */
function onKeyup(event: KeyboardEvent): void {
  console.log('extended keyup logic here')
  const { value, maxLength } = event.target as HTMLInputElement
  const isFull = maxLength > 0 && value.length >= maxLength
  if (event.keyCode < ZERO || event.keyCode > NINE || isFull) event.preventDefault()
}

export default (() => addBehaviour('numberInputValidate', { onKeyup })) satisfies Extension
