export const digitsIn = (text: string) => text.replace(/\D/g, '')

/** Backspace behind a separator takes the digit before it. The separator alone would come back at once. */
export function takeDigitBefore({ target, inputType }: Partial<InputEvent>, shown: string): void {
  const control = target as HTMLInputElement
  if (inputType !== 'deleteContentBackward' || digitsIn(control.value) !== digitsIn(shown)) return
  const before = control.value.slice(0, control.selectionStart ?? 0)
  control.setRangeText(before.replace(/\d\D*$/, ''), 0, before.length, 'end')
}
