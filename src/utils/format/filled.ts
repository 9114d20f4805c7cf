/**
 * Fills in the places of a text: "Step {step} of {steps}". A place can also name another text of the same group, so that
 * each language puts a sentence together in its own order: `filled(texts.TITLE, texts)`. A place without a value stays.
 */
export const filled = (text: string, values: Readonly<Record<string, string | number>>): string =>
  text.replace(/\{(\w+)\}/g, (place, name: string) => String(values[name] ?? place))
