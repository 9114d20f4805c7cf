/*
 * Puts the payee services together as a feature of the bank, with sample payees and the requests
 * that produce stub replies. Views answer at once, while adding, changing and deleting go through
 * a request and its authorisation. The stubs stop before the authorisation: they call no `Submit`
 * service.
 */
import { authorises } from '../authorisation'
import { OTHER_BANKS } from '../branches'
import type { Feature } from '../Feature'
import { payeesOf } from './payees'
import { askToAddHomeBankPayee, askToAddOtherBankPayee, askToChangePayee, askToDeletePayee } from './requests'
import { samplePayees } from './samples'
import { findBranches, listPayees, setUpAdding, setUpChanging, showOwnAccounts, showPayee } from './views'

export const payees = {
  adapters: {
    GetPayeeListService: listPayees,
    PayeeViewBeneficiaryDetailsService: showPayee,
    PayeeViewSelfHoldingAccountsService: showOwnAccounts,

    PayeeBeneficiaryInitService: setUpAdding,
    PayeeSearchIFSCService: findBranches,
    PayeeHomeBankBeneficiaryContinueService: askToAddHomeBankPayee,
    PayeeHomeBankBeneficiarySubmitService: authorises('addHomeBankPayee'),
    PayeeOtherBankBeneficiaryContinueService: askToAddOtherBankPayee,
    PayeeOtherBankBeneficiarySubmitService: authorises('addOtherBankPayee'),

    PayeeModifyBeneficiaryInitService: setUpChanging,
    PayeeModifyBeneficiaryContinueService: askToChangePayee,
    PayeeModifyBeneficiarySubmitService: authorises('changePayee'),

    PayeeDeleteBeneficiaryContinueService: askToDeletePayee,
    PayeeDeleteBeneficiarySubmitService: authorises('deletePayee'),
  },
  accessCodes: ['CPMNSS'],
  optionalMembers: [
    'beneficiaryId',
    'beneficaryBankName',
    'beneficaryAccountCurrency',
    'beneficiaryNotificationList',
  ],
  samples: samplePayees,

  stubs({ bank, customer, ask }) {
    // Needs a customer with at least two payees. Their own details are sent back below as an
    // unchanged edit.
    const { id: beneficiaryId, nickName, email, mobile } = payeesOf(customer)[1]!
    // The payee to add must have an account at this bank that is not the customer's own, or
    // `askToAddHomeBankPayee` refuses it.
    const neighbour = bank.customer('stepup')
    const added = { name: neighbour.name, accountNumber: neighbour.accounts[0]!.number }
    // The IFSC must belong to another bank and the network be 'NFT' or 'IMF' to get through the
    // checks.
    const otherBank = { accountType: 'SBA', ifsc: OTHER_BANKS[0]!.bankValue, networkType: 'NFT' }
    ask('PayeeViewBeneficiaryDetailsService', { beneficiaryId })
    ask('PayeeHomeBankBeneficiaryContinueService', { ...added, nickName: 'Farida' })
    ask('PayeeOtherBankBeneficiaryContinueService', { ...added, ...otherBank, nickName: 'Tailor' })
    ask('PayeeModifyBeneficiaryInitService', { beneficiaryId })
    // The nickname is taken only by this payee itself, which `checkNickName` allows, and an
    // unchanged mobile number is not checked.
    ask('PayeeModifyBeneficiaryContinueService', { beneficiaryId, nickName, email, mobile })
    ask('PayeeDeleteBeneficiaryContinueService', { beneficiaryId })
  },
} satisfies Feature
