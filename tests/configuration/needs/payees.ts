/*
 * Lists events by page for payees and billers, each with what it hangs on: `true`, a string that
 * names a page or an event, or a function that puts its question to `has`. The functions are built
 * first and only stored in the table; their answers come when somebody calls them with a `has`.
 * Deleting shows how entries chain: the confirmation page names the event that opens it, and the
 * proof page names the Yes of that confirmation.
 */
import { forBanks, type Has, type Needs } from './Needs'

/** The forms for a new payee or biller also serve a change where a workflow has none for that, or leads back to them. */
const changesPayee = (has: Has) =>
  has('onIMPSEditClick > PayeeAddBeneficiaryPage') ||
  (has('PayeeEditBeneficiaryPage') && !has('onPayeeBeneficiaryModifyAuthBackClick'))
/**
 * Either half is enough. With `PayeeEditBillerPage` there and no
 * `onPayeeConfirmationEditBackClick` the second half holds; once that back event is there too,
 * only an `onEditBillerClick` that leads to the add form still makes this true.
 */
const changesBiller = (has: Has) =>
  has('onEditBillerClick > PayeeAddBillerPage') ||
  (has('PayeeEditBillerPage') && !has('onPayeeConfirmationEditBackClick'))

/** A confirmation that opens once more with the result tells of it, and goes on by itself. */
const tellsResult =
  (page: string, ...confirmations: string[]) =>
  (has: Has) =>
    has(...confirmations.map(event => `${event} > ${page}`))
/**
 * Names the same four confirm events that the table lists for this page, so a fifth one there has
 * to be added here as well. The first becomes `onPayeeBeneficiaryAuthConfirmClick >
 * PayeeAddBeneficiaryAuthPage`.
 */
const tellsOfPayee = tellsResult(
  'PayeeAddBeneficiaryAuthPage',
  'onPayeeBeneficiaryAuthConfirmClick',
  'onPayeeBeneficiaryOtherBankAuthConfirmClick',
  'onPayeeBeneficiaryModifyAuthConfirmClick',
  'onPayeeBeneficiaryDeleteAuthConfirmClick',
)
const tellsOfBiller = tellsResult(
  'PayeeAddBillerAuthPage',
  'onAddBillerAuthConfirmClick',
  'onEditBillerAuthConfirmClick',
  'onDeleteBillerAuthConfirmClick',
)
const tellsOfPayment = tellsResult('MoveMoneyIMPSAuthPage', 'onIMPSAuthPageConfirmClick')

export default {
  PayeeBeneficiaryDetailsPage: {
    onDeletePayeeConfirmationYesClick: true,
    onDeletePayeeConfirmationNoClick: true,
  },
  PayeeAddBeneficiaryPage: {
    onPayeeBeneficiaryHomeOtherBankModifyPayeeClick: changesPayee,
    onPayeeBeneficiaryEditBackClick: changesPayee,
  },
  PayeeAddBeneficiaryAuthPage: {
    onPayeeBeneficiaryAuthConfirmClick: 'onPayeeBeneficiaryAddPayeeClick',
    onPayeeBeneficiaryOtherBankAuthConfirmClick: 'onPayeeBeneficiaryOtherBankAddPayeeClick',
    // The add form alone settles it, and `changesPayee` is asked only where that page is absent.
    onPayeeBeneficiaryAuthBackClick: has => has('PayeeAddBeneficiaryPage') || changesPayee(has),
    onPayeeBeneficiaryModifyAuthConfirmClick: 'onPayeeBeneficiaryHomeOtherBankModifyPayeeClick',
    onPayeeBeneficiaryDeleteAuthConfirmClick: 'onDeletePayeeConfirmationYesClick',
    onPayeeBeneficiaryDeleteAuthBackClick: 'onDeletePayeeConfirmationYesClick',
    onAddBeneficiaryPageCloseClick: tellsOfPayee,
    onBeneficiaryAuthErrorOkClick: tellsOfPayee,
  },
  PayeeDeleteBeneficiaryConfirmationPage: {
    onDeletePayeeConfirmationYesClick: 'onPayeeDeleteBeneficiaryClick',
    onDeletePayeeConfirmationNoClick: 'onPayeeDeleteBeneficiaryClick',
    onDeleteBillerConfirmationYesClick: 'onPayeeDeleteBillerClick',
    onDeleteBillerConfirmationNoClick: 'onPayeeDeleteBillerClick',
  },

  PayeeBillerDetailsPage: {
    onDeleteBillerConfirmationNoClick: true,
    onDeleteBillerConfirmationYesClick: true,
  },
  PayeeAddBillerPage: {
    onPayeeEditBillerClick: changesBiller,
    onPayeeEditBillerAutoPayClick: changesBiller,
    onEditBillerPageBackClick: changesBiller,
  },
  PayeeAddBillerAuthPage: {
    onAddBillerAuthConfirmClick: 'onPayeeNewBillerAddClick',
    // Asks for the event that adds a biller, not for the add page: a workflow that has the page
    // without this event still depends on `changesBiller`.
    onPayeeConfirmationBackClick: has => has('onPayeeNewBillerAddClick') || changesBiller(has),
    onEditBillerAuthConfirmClick: 'onEditBillerClick',
    onDeleteBillerAuthConfirmClick: 'onDeleteBillerConfirmationYesClick',
    onPayeeConfirmationDeleteBackClick: 'onDeleteBillerConfirmationYesClick',
    onAddBillerPageCloseClick: tellsOfBiller,
    onBillerAuthErrorOkClick: tellsOfBiller,
  },

  IMPSAddPayeePage: forBanks('onIFSCAddClick', 'onMMIDAddClick'),
  IMPSAuthPage: {
    onAddConfirmClick: 'IMPSAddPayeePage onAddClick',
    onMERAddConfirmClick: 'onMerchantAddClick',
    onAddBackClick: 'IMPSAddPayeePage',
    onEditConfirmClick: 'IMPSEditPayeePage',
    onEditBackClick: 'IMPSEditPayeePage',
    onDeleteConfirmClick: 'onIMPSDeleteClick',
    onDeleteBackClick: 'onIMPSDeleteClick',
  },
  MoveMoneyIMPSAuthPage: {
    onAddBeneficiaryPageCloseClick: tellsOfPayment,
    onBeneficiaryAuthErrorOkClick: tellsOfPayment,
  },

  // The page asks the bank for the cards of the account that is chosen.
  QRLinkCardPage: { onHotlistDebitCardAccountNumberSelect1: true },
} satisfies Needs
