/*
 * Lets customers rename their accounts and choose the one that is shown first. For either change,
 * a preview reads the fields against the customer's own accounts and hands `askToAuthorise` a
 * `carryOut`, which runs only once the submit request of the same kind is authorised. Names are
 * written to the accounts themselves, while the choice is kept in `primaryOf`, which decides the
 * order that `accountsOf` gives to other answers.
 */
import type { NamedAccounts } from '../../../src/viewModels/myProfile/updateNickname'
import type { PrimaryAccounts, PrimaryChoice } from '../../../src/viewModels/myProfile/updatePrimaryAccount'
import { Refusal, type Call } from '../adapter'
import { askToAuthorise, authorises } from '../authorisation'
import type { Account } from '../customers'
import type { Feature } from '../Feature'
import { accountName, accountOf, accountsOf, allAccountsOf, indexOf, primaryOf } from '../ledger'
import type { Sent } from '../sparse'

const LONGEST_NAME = 30

const describe = (accounts: Pick<Account, 'number' | 'description' | 'nickname'>[]): Sent<NamedAccounts> => ({
  updateNickName: accounts.map(({ number, description, nickname }) => ({
    accountNumber: number,
    accountNumberValue: number,
    subAccountTypeDesc: description,
    accountNickName: nickname,
  })),
})

function listNames({ session }: Call): Sent<NamedAccounts>[] {
  const accounts = allAccountsOf(session.customer)
  if (!accounts.length) throw new Refusal('You have no account to name.')
  return [describe(accounts)]
}

/** The accounts and their names come in two texts, each with commas between its parts. */
function readNames({ session, fields }: Call): Map<Account, string> {
  const numbers = (fields.accounts ?? '').split(',')
  const names = (fields.nicknames ?? '').split(',').map(name => name.trim())
  const accounts = allAccountsOf(session.customer)
  const named = numbers.map(number => accounts.find(account => account.number === number))
  // A comma within a name can only be noticed by the count: `House, farm` for one account gives
  // two names for one number. Equal counts are also what lets the map below pair names with
  // accounts by their places.
  if (names.length !== numbers.length || names.some(name => name.includes('|'))) {
    throw new Refusal("A name can't have a comma or a bar in it.")
  }
  if (names.some(name => name.length > LONGEST_NAME)) {
    throw new Refusal(`A name can have up to ${LONGEST_NAME} characters.`)
  }
  // One unknown number refuses the whole form, before anything is changed. If an account comes
  // twice, its last name counts.
  return new Map(
    named.map((account, at) => {
      if (!account) throw new Refusal('This account was not found.')
      return [account, names[at]!]
    }),
  )
}

function askToRename(call: Call) {
  const names = readNames(call)
  // Copies carry the new names into the preview, while the accounts keep their old ones until
  // `carryOut`.
  const renamed = Array.from(names, ([account, nickname]) => ({ ...account, nickname }))
  return askToAuthorise(
    call,
    {
      kind: 'renameAccounts',
      auth: 'Transaction Password',
      matter: {
        type: 'SR',
        title: 'Account names',
        rows: Object.fromEntries(renamed.map(({ number, nickname }) => [number, nickname || 'No name'])),
      },
      carryOut() {
        // The keys are the customer's own account objects, so the new names show wherever these
        // accounts are listed. An empty text takes a name away.
        for (const [account, nickname] of names) account.nickname = nickname
        return names.size > 1 ? 'The new names are saved.' : 'The new name is saved.'
      },
      answer: successMessage => [{ successMessage }],
    },
    describe(renamed),
  )
}

/** Who has chosen none sees the oldest account first. */
function listChoices({ session: { customer } }: Call): Sent<PrimaryAccounts>[] {
  // The primary account comes first, so place 0 gets `Y`. The index is asked of `indexOf` instead
  // of being taken from the place, since it has to go on meaning the same account when another one
  // becomes primary or is closed.
  const accountNumberList = accountsOf(customer, 'OPR').map((account, place) => ({
    index: indexOf(customer, account),
    isPrimary: place ? 'N' : 'Y',
    accountNickName: account.nickname,
    accountNumber: account.number,
    subAccountType: account.description,
  }))
  return [{ accountNumberList }]
}

/** People need no proof for it: nothing but an order changes. */
function askToChoose(call: Call) {
  const { customer } = call.session
  const account = accountOf(customer, 'OPR', call.fields.accountIndex)
  const choice: Sent<PrimaryChoice> = { accountNumber: account.number, subAccountType: account.description }
  return askToAuthorise(
    call,
    {
      kind: 'choosePrimary',
      auth: customer.approvers ? 'Transaction Password' : '',
      matter: { type: 'SR', title: 'Primary account', rows: { Account: accountName(account) } },
      carryOut() {
        primaryOf(customer).account = account
        // A nickname can be empty after a renaming, and the number stands in for it then.
        return `${account.nickname || account.number} is now your primary account.`
      },
      answer: message => [{ message }],
    },
    choice,
  )
}

export const accountNames = {
  adapters: {
    AccountNicknamesService: listNames,
    AccountNicknamesPreviewService: askToRename,
    AccountNicknamesSubmitService: authorises('renameAccounts'),
    PrimaryAccountsService: listChoices,
    PrimaryAccountPreviewService: askToChoose,
    PrimaryAccountSubmitService: authorises('choosePrimary'),
  },
  optionalMembers: ['isPrimary'],
  stubs({ customer, ask }) {
    const [household, harvest] = customer.accounts
    const accounts = `${household!.number},${harvest!.number}`
    // As many names as numbers, or `readNames` would refuse the form.
    ask('AccountNicknamesPreviewService', { accounts, nicknames: 'Home,Farm' })
    ask('PrimaryAccountPreviewService', { accountIndex: 1 })
  },
} satisfies Feature
