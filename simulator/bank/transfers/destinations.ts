/*
 * Works out who receives a transfer from the fields of a request. Each of the three readers finds
 * a name and an account number. Payees and typed accounts then pass through reach, which checks
 * the network against the bank and looks up the account if it is one of this bank; an own account
 * skips that and goes by XFR.
 */
import { Refusal, type Call } from '../adapter'
import { branchOf, OWN_BANK, type Network } from '../branches'
import type { Account } from '../customers'
import { accountOf, findAccount } from '../ledger'
import { nameOf, payeeIn } from '../payees/payees'
import type { Destination } from './transfers'

export const networksTo = (ifsc: string): Network[] =>
  ifsc === OWN_BANK.bankValue ? ['WIB'] : ['NFT', 'IMF']

/** Who is paid by one of the networks, as billers are not. */
type Reached = Destination & { network: Network }
type Payee = Pick<Destination, 'type' | 'id' | 'name' | 'accountNumber'>

function reach({ bank, fields }: Call, payee: Payee, ifsc: string): Reached {
  // A request without a networkId counts as WIB, so one for another bank has to name NFT or IMF or
  // it is refused.
  const network = networksTo(ifsc).find(code => code === (fields.networkId ?? 'WIB'))
  if (!network) throw new Refusal('This transfer type does not reach that bank. Please choose another one.')
  if (network !== 'WIB') return { ...payee, network }
  const account = findAccount(bank.customers, payee.accountNumber)?.account
  if (!account) throw new Refusal('There is no such account at Dravelin Bank.')
  return { ...payee, network, account }
}

/** An own account as payee. What was paid or scheduled before goes by its present name too. */
export const ownDestination = (account: Account): Reached => ({
  type: 'SL',
  // Orders keep this object itself, so the getter lives on in them. Spreading the destination
  // would fix the name at that moment.
  get name() {
    return account.nickname || account.description
  },
  accountNumber: account.number,
  network: 'XFR',
  account,
})

/** The three ways in which a request names who is paid. */
export const destinations = {
  payee(call: Call): Reached {
    const payee = payeeIn(call)
    const { id, accountNumber, ifsc } = payee
    return reach(call, { type: 'BN', id, name: nameOf(payee), accountNumber }, ifsc)
  },

  own({ session, fields }: Call): Reached {
    const account = accountOf(session.customer, 'OPR', fields.toIndex)
    return ownDestination(account)
  },

  adhoc(call: Call): Reached {
    const { beneficiaryName, accountNo = '', routingNum } = call.fields
    const branch = branchOf(routingNum || OWN_BANK.bankValue)
    if (!branch) throw new Refusal('There is no branch with this IFSC.')
    // The number takes 6 to 34 letters, digits or underscores; a missing one is empty and fails
    // here.
    if (!beneficiaryName || !/^\w{6,34}$/.test(accountNo)) {
      throw new Refusal('Please check the name and the account number.')
    }
    return reach(call, { type: 'ABN', name: beneficiaryName, accountNumber: accountNo }, branch.bankValue)
  },
}
