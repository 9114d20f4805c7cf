/** Settles as the answer does, or is rejected with `late` when that takes more than `limit` milliseconds. */
export function inTime<T>(answer: Promise<T>, limit: number, late?: unknown): Promise<T> {
  return new Promise((resolve, reject) => {
    const timer = setTimeout(() => reject(late), limit)
    answer.then(resolve, reject).finally(() => clearTimeout(timer))
  })
}
