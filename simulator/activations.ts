/** The phone as it is bought: activated for these customers, whom the bank knows by the phone's client id. */
export const CLIENT_IDS = {
  retail: 'DRB-RETAIL-1',
  company: 'DRB-COMPANY-1',
  everything: 'DRB-EVERYTHING-1',
  twins: 'DRB-TWINS-1',
}

export const MPIN = '1234'

/** What the bank sends by SMS, and what an activated phone answers to the right MPIN. */
export const ONE_TIME_PASSWORD = '123456'
