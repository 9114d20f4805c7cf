/** Settles as the answer does, and is rejected when the answer takes longer than `limit` milliseconds. */
export function inTime<T>(answer: Promise<T>, limit: number): Promise<T> {
  return new Promise((resolve, reject) => {
    const timer = setTimeout(() => reject(new Error('No answer in time')), limit)
    answer.then(resolve, reject).finally(() => clearTimeout(timer))
  })
}
