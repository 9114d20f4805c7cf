import { usePasswordFields } from './usePasswordFields'

const PAGES = ['ForgotPasswordUserID', 'ForgotPasswordAuthenticate', 'ForgotLoginTransaction']

/** For the pages on which a signed-in customer recovers a password. The last request may name all that was typed. */
export const useRecovery = (): void => usePasswordFields(PAGES, 'ForgotPasswordSuccessful')
