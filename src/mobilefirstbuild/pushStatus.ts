/** What the server keeps of each user's subscription to push messages. */
export const NEVER_ASKED = '0'
export const SUBSCRIBED = '1'
/** The phone stays subscribed, and the server sends it nothing. */
export const PAUSED = '2'
