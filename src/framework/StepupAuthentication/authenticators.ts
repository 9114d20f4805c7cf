/** Registers the page of one action code and makes the code's input model. */
export interface StepupAuthenticator {
  init(): void
}
