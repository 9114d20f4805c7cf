import { typedText } from '@/utils/validation/values'
import { controlOf, type Field } from './field'

/** The attributes of a drop-down. Its model holds the value of the chosen option as a text. */
export function useSelect(field: Field) {
  const options = () =>
    (field.props.optionArray ?? []).map(({ label, value }) => ({ label, value: typedText(value) }))
  const onChange = ({ target }: Event) => field.change((target as HTMLSelectElement).value)
  return {
    options,
    /** A value that is not on offer shows as no choice, never as the first one. */
    isChosen: () => options().some(option => option.value === typedText(field.value)),
    control: () => ({ ...controlOf(field), value: typedText(field.value), onChange }),
  }
}
