import { typedText } from '@/utils/validation/values'
import { controlOf, type Field } from './field'

/** The attributes of a drop-down. Its model holds the value of the chosen option as a text. */
export function useSelect(field: Field) {
  const options = () =>
    (field.props.optionArray ?? []).map(({ label, value }) => ({ label, value: typedText(value) }))
  const onChange = ({ target }: Event) => field.change((target as HTMLSelectElement).value)
  /** A value that is not on offer shows as no choice, never as the first one. */
  const isChosen = () => options().some(option => option.value === typedText(field.value))
  return {
    options,
    isChosen,
    control: () => ({ ...controlOf(field), value: isChosen() ? typedText(field.value) : '', onChange }),
  }
}
