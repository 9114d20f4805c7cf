import type { AppLiterals } from '@/controllers/RootScope'
import { createDropDownOptionArray } from '@/utils/format/options'

/** One of a few answers: what is sent, and what it says. */
export interface Choice {
  code: string
  desc: string
}

export const optionsOf = (choices: readonly Choice[]) => createDropDownOptionArray(choices, ['desc'], 'code')

/** What a code says. One that is not among the choices shows as it came. */
export const textOf = (choices: readonly Choice[], code: string): string =>
  choices.find(choice => choice.code === code)?.desc ?? code

/** What the bank's "Yes" or "No" is in the customer's language. */
export const answerText = (literals: AppLiterals, told = ''): string =>
  textOf(yesOrNo(literals, 'Yes', 'No'), told)

/** Deposits send the whole words "Yes" and "No". */
export function yesOrNo({ APP }: AppLiterals, yes = 'Y', no = 'N'): Choice[] {
  const { YES, NO } = APP.SERVICES.SERV_LANDPG
  return [
    { code: yes, desc: YES },
    { code: no, desc: NO },
  ]
}
