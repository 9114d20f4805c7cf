/** Seven digits and two decimals at most, without a sign or groups. */
export const isPlainAmount = (text: string) => /^(\d{1,7}|\d{0,7}\.\d{1,2})$/.test(text)

/** True for what is no amount to pay, or none between these two. Nothing typed yet is no mistake. */
export const isWrongAmount = (text: string, least = 0.01, most = Infinity): boolean =>
  text !== '' && !(isPlainAmount(text) && Number(text) >= least && Number(text) <= most)
