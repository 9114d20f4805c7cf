/** What the customer has chosen for a new fixed deposit, and what the bank has said of it. */
const blank = () => ({
  /** "Normal" or "Tax Saver" */
  selectedFDType: '',
  selectedCustomerType: '',
  /** "Yes" or "No", as are the other choices without a note. */
  partialWithdraw: '',
  /** "Renew" or "Redeem" */
  selectedMaturityInstruction: '',
  depositAmount: '',
  currency: '',
  fDyear: '0',
  fDmonth: '0',
  fDDate: '0',
  fDDays: 0,
  /** "Income" or "Maturity" */
  selectedInterestPaymentOption: '',
  /** "Monthly" or "Quarterly" */
  selectedInterestPaymentFrequency: '',
  selectedAccountNumber: '',
  retainNomineeDetails: '',
  fDCalendarDate: new Date(),
  /** The form has not taken its accounts yet. */
  initialPage: true,
  /** The amount as it is sent, as are the three parts of the tenure. */
  fixedAccountDepositAmount: '',
  fixedAccountYear: '',
  fixedAccountMonth: '',
  fixedAccountDate: '',
  interestRate: '',
  maturityAmt: '',
  /** The sentences of the bank's last words, also on a recurring deposit. */
  responseText: [] as string[],

  // For a bank whose pages tell how often interest is paid, whether its host opens the deposit, and the proof it wants.
  frequency: '',
  onlineStatus: false,
  authMode: '',
  /** For a bank's own workflow: proofs are typed for `StepupAuthenticate`. */
  transactionPassword: '',

  // For a bank that is sent the opening day: ours opens a deposit when it is authorised.
  fixedAccountOpenDay: '',
  fixedAccountOpenMonth: '',
  fixedAccountOpenYear: '',
  /** "5,March,2025" */
  accountOpenDateFormat: '',

  // For a bank whose form is longer. `DepositInstructions` has its rules.
  isTaxOperative: 'Yes',
  selectedMaturity: '',
  isselectedMaturityTransferType: false,
  selectedMaturityTransferType: '',
  isSelectAccountEnabledForMaturity: false,
  selectedInterestOption: '',
  isSelectedEnabledRedeemFrequencyType: false,
  isSelectedEnabledRenwlFrequencyType: false,
  selectedInterestTransferType: '',
  isSelectAccountEnabledForInterest: false,
})

export const fixedDepositModel = () => ({
  ...blank(),
  resetFDAccountModel(): void {
    Object.assign(this, blank())
  },
})
