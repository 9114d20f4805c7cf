import type { RootScope } from '@/controllers/RootScope'

type Texts = RootScope['appLiterals']['APP']['MYPROFILE']['MANAGE_ALERT_DETAILS']

export const frequencyNames = (texts: Texts) => ({
  Daily: texts.DAILY,
  Weekly: texts.WEEKLY,
  Monthly: texts.MONTHLY,
  Yearly: texts.YEARLY,
})

/** How the days of a year are called, by their rows. */
export const rowNames = (texts: Texts) => ({
  1: texts.PH_FIRST_DATE,
  2: texts.PH_SECOND_DATE,
  3: texts.PH_THIRD_DATE,
  4: texts.PH_FOURTH_DATE,
  5: texts.PH_FIFTH_DATE,
  6: texts.PH_SIXTH_DATE,
})
