/*
 * Prepares adding and deleting a customer's own UPI addresses and address payees. Each preview
 * checks the wish, then gives askToAuthorise a request and the details to show. The change happens
 * later in carryOut, perhaps after a company's approvers have agreed, so carryOut looks at the
 * customer's record again and can still refuse.
 */
import { Refusal, type Call } from '../adapter'
import { askToAuthorise, type Request } from '../authorisation'
import { accountName, accountOf } from '../ledger'
import { checkNickName } from '../payees/payees'
import {
  addAddress,
  answerSuccess,
  nameParty,
  ownAddress,
  partyAt,
  usableUpi,
  type Address,
} from '../upi/upi'
import { addAddressPayee, addressPayee, newAddress } from './addresses'

/** The customer's own addresses take no proof: no money leaves by them without one. */
function askAboutAddress(
  call: Call,
  kind: string,
  title: string,
  { id, account }: Pick<Address, 'id' | 'account'>,
  carryOut: () => string,
) {
  const request: Request = {
    kind,
    auth: '',
    matter: { type: 'SR', title: `${title} ${id}`, rows: { Account: accountName(account) } },
    carryOut,
    answer: answerSuccess,
  }
  // Names the account with accountName, as listOwnAddresses does, so the preview and the list read
  // alike.
  return askToAuthorise(call, request, { vpaId: id, userChoosenId: accountName(account) })
}

export function askToCreateAddress(call: Call) {
  const { bank, fields, session } = call
  const { customer } = session
  // newAddress doesn't look at the membership, so this has to.
  usableUpi(customer)
  const account = accountOf(customer, 'OPR', fields.accountIndex)
  // The whole address in lower case: "Nisha.Shop" gives "nisha.shop@dravelin".
  const id = newAddress(bank, customer, fields.address)
  return askAboutAddress(call, 'createAddress', 'New UPI address', { id, account }, () => {
    usableUpi(customer)
    // Runs newAddress again because somebody may have taken the address since the preview. The
    // same typed text gives the same address as id.
    addAddress(bank, customer, newAddress(bank, customer, fields.address), account)
    return `${id} is now one of your UPI addresses.`
  })
}

export function askToDeleteAddress(call: Call) {
  const { customer } = call.session
  const address = ownAddress(customer, call.fields.addressIndex, call.fields.vpaId)
  return askAboutAddress(call, 'deleteAddress', 'Delete UPI address', address, () => {
    const { addresses } = usableUpi(customer)
    // Looks the address up by its ID alone, as its place may have shifted since the preview. If it
    // is gone, ownAddress throws before indexOf could give -1, with which splice would remove the
    // last address.
    addresses.splice(addresses.indexOf(ownAddress(customer, undefined, address.id)), 1)
    return `${address.id} is deleted. Nobody can pay you by it any more.`
  })
}

/** Who would be added, as long as the customer can add them. */
function newPayee({ bank, session, fields }: Call) {
  const { customer } = session
  const { payees } = usableUpi(customer)
  // A missing nickname and a blank one both become empty, and checkNickName refuses them.
  const nickName = fields.nickName?.trim() ?? ''
  // This address is the bank's own lower-case spelling, not the typed one, so the search for a
  // known payee also finds one typed in capitals.
  const { address, name, holder } = partyAt(bank, fields.address)
  // A party from another bank has no holder and passes.
  if (holder === customer) throw new Refusal('This UPI address is your own.')
  const known = payees.find(payee => payee.address === address)
  if (known) throw new Refusal(`This UPI address is in your list already, as ${known.nickName}.`)
  checkNickName(payees, nickName)
  return { nickName, address, name }
}

/** Tells whose address it is, for the customer to decide. */
export function askToAddAddressPayee(call: Call) {
  const { bank, session } = call
  const { customer } = session
  const payee = newPayee(call)
  const { nickName, address: number, name } = payee
  const request: Request = {
    kind: 'addAddressPayee',
    auth: 'SMS OTP',
    isCodeLater: true,
    namesCode: true,
    confirmedBy: 'Transaction Password',
    matter: { type: 'CPT', title: `UPI payee ${nickName}`, change: 'Add', name, nickName, number },
    carryOut() {
      // Once more, when a company's approvers have let it wait.
      newPayee(call)
      // Adds the name and address that the customer was shown at the preview. The second newPayee
      // call serves only to refuse.
      addAddressPayee(bank, customer, payee)
      return `${nickName} is now one of your UPI payees.`
    },
    answer: answerSuccess,
  }
  return askToAuthorise(call, request, nameParty({ address: number, name }))
}

export function askToDeleteAddressPayee(call: Call) {
  const { customer } = call.session
  const { payeeIndex, beneficiaryId } = call.fields
  const { id, nickName, address: number, name } = addressPayee(customer, payeeIndex, beneficiaryId)
  const request: Request = {
    kind: 'deleteAddressPayee',
    auth: 'Transaction Password',
    matter: { type: 'CPT', title: `UPI payee ${nickName}`, change: 'Delete', name, nickName, number },
    carryOut() {
      const { payees } = usableUpi(customer)
      // Found by ID without a place, for the same reason as in askToDeleteAddress: the list may
      // have changed, and a payee who is gone must cause a refusal, not the removal of another.
      payees.splice(payees.indexOf(addressPayee(customer, undefined, id)), 1)
      return `${nickName} is no longer one of your UPI payees.`
    },
    answer: answerSuccess,
  }
  return askToAuthorise(call, request, { beneficiaryId: id, beneficiaryAccount: number })
}
