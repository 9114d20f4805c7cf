/** Longer than the bank takes to answer on a slow network, shorter than a session. */
export const REPLY_LIMIT = 120_000
/** A bank ends a session faster, also on a slow line. The phone doesn't wait any longer. */
export const SIGN_OUT_LIMIT = 15_000

/**
 * For a connection that doesn't tell when a request has left: the limit for its reply begins when a line of 56 kbit/s
 * has sent it.
 */
export const limitAfterSending = (request: object) =>
  REPLY_LIMIT + Math.ceil(JSON.stringify(request).length / 5)

/** Settles as the answer does, or is rejected with `late` when that takes more than `limit` milliseconds. */
export function inTime<T>(answer: Promise<T>, limit: number, late?: unknown): Promise<T> {
  return new Promise((resolve, reject) => {
    const timer = setTimeout(() => reject(late), limit)
    answer.then(resolve, reject).finally(() => clearTimeout(timer))
  })
}
