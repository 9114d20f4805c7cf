import type { RootScope } from '@/controllers/RootScope'

/** What can be chosen on the form, by the questions. */
export const choicesOf = ({ services }: Pick<RootScope, 'services'>) => ({
  title: services.TitleList.map(one => ({ code: one.titleCode, desc: one.titleDesc })),
  maritalStatus: services.MaritalStatus.map(one => ({ code: one.statusCode, desc: one.statusDesc })),
  yesOrNo: services.retainNomineeDetailsList,
  pension: services.pensionAmount.map(one => ({ code: one.amountCode, desc: one.amountDesc })),
  frequency: services.apyInterestPaymentFrequencyList.map(one => ({
    code: one.frequencyCode,
    desc: one.frequencyDesc,
  })),
})
