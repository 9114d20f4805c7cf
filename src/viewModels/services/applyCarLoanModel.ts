/** What the customer asks for a car. */
export const carLoanModel = () => ({
  loanAmount: '' as string | number,
  /** The same as a text, for the confirmation. */
  confirmLoanAmount: '',
})
