import type { Needs } from './Needs'

export default {
  PayeeAddBeneficiaryPage: {
    // A change has a form of its own, unless nothing leads back there.
    onPayeeBeneficiaryHomeOtherBankModifyPayeeClick: has =>
      has('PayeeEditBeneficiaryPage') && !has('onPayeeBeneficiaryModifyAuthBackClick'),
    onPayeeBeneficiaryEditBackClick: has =>
      has('PayeeEditBeneficiaryPage') && !has('onPayeeBeneficiaryModifyAuthBackClick'),
  },
  PayeeAddBeneficiaryAuthPage: {
    onPayeeBeneficiaryAuthConfirmClick: 'onPayeeBeneficiaryAddPayeeClick',
    onPayeeBeneficiaryOtherBankAuthConfirmClick: 'onPayeeBeneficiaryOtherBankAddPayeeClick',
    onPayeeBeneficiaryAuthBackClick: 'PayeeAddBeneficiaryPage',
    onPayeeBeneficiaryModifyAuthConfirmClick: 'PayeeEditBeneficiaryPage',
    onPayeeBeneficiaryDeleteAuthConfirmClick: 'onDeletePayeeConfirmationYesClick',
    onPayeeBeneficiaryDeleteAuthBackClick: 'onDeletePayeeConfirmationYesClick',
    onAddBeneficiaryPageCloseClick: false,
    onBeneficiaryAuthErrorOkClick: false,
  },
  PayeeDeleteBeneficiaryConfirmationPage: {
    onDeletePayeeConfirmationYesClick: 'onPayeeDeleteBeneficiaryClick',
    onDeletePayeeConfirmationNoClick: 'onPayeeDeleteBeneficiaryClick',
    onDeleteBillerConfirmationYesClick: 'onPayeeDeleteBillerClick',
    onDeleteBillerConfirmationNoClick: 'onPayeeDeleteBillerClick',
  },
  PayeeAddBillerPage: {
    onEditBillerPageBackClick: has => has('onEditBillerClick') && !has('onPayeeConfirmationEditBackClick'),
    onPayeeEditBillerClick: true,
    onPayeeEditBillerAutoPayClick: true,
  },
  PayeeAddBillerAuthPage: {
    onAddBillerAuthConfirmClick: 'onPayeeNewBillerAddClick',
    onPayeeConfirmationBackClick: 'onPayeeNewBillerAddClick',
    onEditBillerAuthConfirmClick: 'onEditBillerClick',
    onDeleteBillerAuthConfirmClick: 'onDeleteBillerConfirmationYesClick',
    onPayeeConfirmationDeleteBackClick: 'onDeleteBillerConfirmationYesClick',
    onAddBillerPageCloseClick: true,
    onBillerAuthErrorOkClick: true,
  },
  IMPSAuthPage: {
    onAddBackClick: 'IMPSAddPayeePage',
    onEditBackClick: 'onIMPSEditClick',
    onDeleteBackClick: 'onIMPSDeleteClick',
    onAddConfirmClick: true,
    onMERAddConfirmClick: true,
    onEditConfirmClick: true,
    onDeleteConfirmClick: true,
  },
  PayeeBeneficiaryDetailsPage: {
    onDeletePayeeConfirmationYesClick: true,
    onDeletePayeeConfirmationNoClick: true,
  },
  PayeeBillerDetailsPage: {
    onDeleteBillerConfirmationNoClick: true,
    onDeleteBillerConfirmationYesClick: true,
  },
  IMPSAddPayeePage: { onIFSCAddClick: true, onMMIDAddClick: true },
  MoveMoneyIMPSAuthPage: { onAddBeneficiaryPageCloseClick: true, onBeneficiaryAuthErrorOkClick: true },
} satisfies Needs
