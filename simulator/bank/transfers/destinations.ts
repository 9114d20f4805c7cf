import { Refusal, type Call } from '../adapter'
import { branchOf, OWN_BANK, type Network } from '../branches'
import { accountOf, findAccount } from '../ledger'
import { nameOf, payeeOf } from '../payees/payees'
import type { Destination } from './transfers'

export const networksTo = (ifsc: string): Network[] =>
  ifsc === OWN_BANK.bankValue ? ['WIB'] : ['NFT', 'IMF']

function reach({ bank, fields }: Call, name: string, accountNumber: string, ifsc: string): Destination {
  const network = networksTo(ifsc).find(code => code === (fields.networkId ?? 'WIB'))
  if (!network) throw new Refusal('This type of transfer does not reach that bank.')
  if (network !== 'WIB') return { name, accountNumber, network }
  const account = findAccount(bank.customers, accountNumber)?.account
  if (!account) throw new Refusal('There is no such account at Dravelin Bank.')
  return { name, accountNumber, network, account }
}

/** The three ways in which a request names who is paid. */
export const destinations = {
  payee(call: Call): Destination {
    const payee = payeeOf(call.session.customer, call.fields.toIndex)
    return reach(call, nameOf(payee), payee.accountNumber, payee.ifsc)
  },

  own({ session, fields }: Call): Destination {
    const account = accountOf(session.customer, 'OPR', fields.toIndex)
    return {
      name: account.nickname || account.description,
      accountNumber: account.number,
      network: 'XFR',
      account,
    }
  },

  adhoc(call: Call): Destination {
    const { beneficiaryName, accountNo = '', routingNum } = call.fields
    const branch = branchOf(routingNum || OWN_BANK.bankValue)
    if (!branch) throw new Refusal('There is no branch with this IFSC.')
    if (!beneficiaryName || !/^\w{6,34}$/.test(accountNo)) {
      throw new Refusal('Please check the name and the account number.')
    }
    return reach(call, beneficiaryName, accountNo, branch.bankValue)
  },
}
