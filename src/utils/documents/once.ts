/** Loads something once for all who ask. After a failure the next one tries again. */
export function once<Key, Value>(
  known: Map<Key, Promise<Value>>,
  key: Key,
  load: () => Promise<Value>,
): Promise<Value> {
  let value = known.get(key)
  if (!value) {
    known.set(key, (value = load()))
    value.catch(() => known.delete(key))
  }
  return value
}
