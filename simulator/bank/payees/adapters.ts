/*
 * Ties the names of the payee services to the functions that answer them, for lists, details,
 * billers and changes. Each change takes two services: the one with `Continue` checks the wish and
 * asks for authorisation, and the one with `Submit` authorises it.
 */
import type { Adapter } from '../adapter'
import { authorises } from '../authorisation'
import { listCategories, showBiller } from './billers'
import { askToAddHomeBankPayee, askToAddOtherBankPayee, askToChangePayee, askToDeletePayee } from './requests'
import { findBranches, listPayees, setUpAdding, setUpChanging, showOwnAccounts, showPayee } from './views'

/**
 * The word given to `authorises` has to be the `kind` under which the matching request was asked,
 * as 'deletePayee' is in `askToDeletePayee`.
 */
export const payeeAdapters = {
  GetPayeeListService: listPayees,
  PayeeViewBeneficiaryDetailsService: showPayee,
  PayeeViewBillerDetailsService: showBiller,
  PayeeViewSelfHoldingAccountsService: showOwnAccounts,
  PayeeBillerCategoriesService: listCategories,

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
} satisfies Record<string, Adapter>
