/** What can be wrong with a UPI address such as "meera@dravelin", in the order in which it is looked for. */
const FAULTS: [kind: string, isFaulty: (address: string) => boolean][] = [
  ['1', address => address.length < 5],
  ['2', address => address.split('@').length !== 2],
  ['3', address => /\s/.test(address)],
  ['4', address => !/^[a-z\d][\w.-]*@/i.test(address)],
  ['5', address => !/@[a-z][a-z\d]+(\.[a-z\d]+)*$/i.test(address)],
]

/** The kind of the first fault, or an empty text. */
export const upiAddressFault = (address: string): string =>
  FAULTS.find(([, isFaulty]) => isFaulty(address))?.[0] ?? ''
