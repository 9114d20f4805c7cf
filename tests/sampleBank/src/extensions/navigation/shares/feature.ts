import type { Feature } from '@/navigation/Feature'

/** A cooperative belongs to its customers: each of them holds shares in the bank. */
export default { pages: import.meta.glob('./resources/*.vue') } satisfies Feature

declare module '@/navigation/Feature' {
  interface BankTexts {
    SHARES: (typeof import('../../../../public/locale/Literals_en.json'))['APP']['SHARES']
  }
}
