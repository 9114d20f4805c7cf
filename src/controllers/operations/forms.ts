const isCharacter = (event: KeyboardEvent) => event.key.length === 1

/** Small helpers that forms call by name. */
export const formOperations = {
  /** Refuses a key when the field is full. @forBanks */
  validateMaxLength(event: KeyboardEvent, value: string | undefined, limit: number): void {
    if (isCharacter(event) && value !== undefined && value.length >= limit) event.preventDefault()
  },
  /** Refuses a key that is no letter or digit, and every key when the field is full. @forBanks */
  validateAlphanumericWithMaxLength(event: KeyboardEvent, value: string | undefined, limit: number): void {
    if (!isCharacter(event) || value === undefined) return
    if (!/[A-Za-z0-9]/.test(event.key) || value.length >= limit) event.preventDefault()
  },
  /** @forBanks */
  padLeft(width: number, text: string, fill: string): string {
    const missing = Math.max(0, width - text.length)
    return fill.repeat(Math.ceil(missing / fill.length)) + text
  },
  /** The name of a channel, when the customer has given an address for it. @forBanks */
  setNotificationChannelType(value: unknown, text: string): string {
    return ['', 'null', 'undefined'].includes(String(value)) ? '' : text
  },
  /** @forBanks */
  getValueIfArray<List extends object, Key extends keyof List>(
    list: List | null | undefined,
    key: Key,
  ): List[Key] | '' {
    return list ? list[key] : ''
  },
  /** The phone's. What the customer does counts from `businessDay`. @forBanks */
  getCurrentDate: () => new Date(),
  /** @forBanks */
  setArrayValuesToFalse(list: unknown[]): void {
    list.fill(false)
  },
  /** One record a number, with the number's text under both keys: options of a drop-down. @forBanks */
  dynamicIntList(key1: string, key2: string, start: number, end: number): Record<string, string>[] {
    const length = Math.max(0, end - start + 1)
    return Array.from({ length }, (_, i) => ({ [key1]: String(start + i), [key2]: String(start + i) }))
  },
}
