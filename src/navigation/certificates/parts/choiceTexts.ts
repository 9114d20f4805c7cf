import { useRoot } from '@/controllers/inject'

/** The kinds and years of certificates, which are kept in English, as the customer reads them. */
export function useChoiceTexts() {
  const texts = useRoot().appLiterals.APP.SERVICES.E_CERT
  const known: Partial<Record<string, string>> = {
    'Home Loan Final': texts.HOME_FINAL,
    'Home Loan Provisional': texts.HOME_PROVISIONAL,
    'Education Loan Final': texts.EDUCATION_FINAL,
    'Education Loan Provisional': texts.EDUCATION_PROVISIONAL,
    Current: texts.CURRENT,
    Previous: texts.PREVIOUS,
  }
  return (choice: string): string => known[choice] ?? choice
}
