import { namesMark, type Texts } from './namesMark.ts'

/** One for each group, such as that of the payees: what a bank adds in groups of its own makes no difference. */
export const groupMarks = (texts: Texts): number[] =>
  Object.values(texts).flatMap(groups =>
    Object.entries(groups ?? {}).map(([name, group]) => namesMark({ [name]: group })),
  )
