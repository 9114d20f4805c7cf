/*
 * Answers the balance or the nickname of one of the signed-in customer's accounts, which both
 * adapters pick in the same way by the accountIndex of the request.
 */
import type { Call } from '../adapter'
import type { Feature } from '../Feature'
import { accountOf } from '../ledger'
import { moneyText } from '../money'

const chosen = ({ session, fields }: Call) => accountOf(session.customer, 'OPR', fields.accountIndex)

export const eventTests = {
  adapters: {
    LedgerBalanceService: call => [{ accountLedgerBalance: moneyText(chosen(call).balance) }],
    AccountNickNameService: call => [{ NickName: chosen(call).nickname }],
  },
  stubs({ ask }) {
    ask('LedgerBalanceService', { accountIndex: 0 })
    ask('AccountNickNameService', { accountIndex: 0 })
  },
} satisfies Feature
