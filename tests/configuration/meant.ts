/** How many letters must change to make one name of the other. */
function distance(one: string, other: string): number {
  let row = Array.from({ length: other.length + 1 }, (_, at) => at)
  for (const [i, letter] of [...one].entries()) {
    const next = [i + 1]
    for (const [j, wanted] of [...other].entries()) {
      next.push(Math.min(row[j]! + Number(letter !== wanted), row[j + 1]! + 1, next[j]! + 1))
    }
    row = next
  }
  return row.at(-1)!
}

/** The name that was probably meant. */
export function meant(name: string, known: Iterable<string>): string | undefined {
  const isNear = (other: string) =>
    Math.abs(other.length - name.length) <= 2 && distance(name.toLowerCase(), other.toLowerCase()) <= 2
  return name.length > 4 ? [...known].find(isNear) : undefined
}
