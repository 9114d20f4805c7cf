/** How many characters an IFSC has, which names a branch. */
export const IFSC_LENGTH = 11
