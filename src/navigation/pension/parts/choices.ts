import type { RootScope } from '@/controllers/RootScope'
import { createDropDownOptionArray, type DropDownOption } from '@/utils/format/options'

/** What can be chosen on the form, by the questions. */
export const choicesOf = ({ services }: Pick<RootScope, 'services'>) => ({
  title: createDropDownOptionArray(services.TitleList, ['titleDesc'], 'titleCode'),
  maritalStatus: createDropDownOptionArray(services.MaritalStatus, ['statusDesc'], 'statusCode'),
  yesOrNo: createDropDownOptionArray(services.retainNomineeDetailsList, ['desc'], 'code'),
  pension: createDropDownOptionArray(services.pensionAmount, ['amountDesc'], 'amountCode'),
  frequency: createDropDownOptionArray(
    services.apyInterestPaymentFrequencyList,
    ['frequencyDesc'],
    'frequencyCode',
  ),
})

/** What the customer has read when they chose this. */
export const textOf = (options: DropDownOption[], chosen: string) =>
  options.find(({ value }) => value === chosen)?.label
