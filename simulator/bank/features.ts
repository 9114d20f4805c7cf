// One line a feature, by the alphabet.
export { accounts } from './accounts/feature'
export { approvals } from './approvals/feature'
export { billers } from './billers/feature'
export { locator } from './locator/feature'
export { payees } from './payees/feature'
export { signIn } from './signIn/feature'
export { transfers } from './transfers/feature'
