/*
 * Holds one request's form in a nested object. Its reset writes a fresh `blank()` over the fields,
 * so the emptied form gets a new list.
 */
import { subject } from '../subjects'

const blank = () => ({
  AEPSDropdownList: [] as object[],
  CustID: '',
  SelectedAccount: '',
  EnteredAadharNumber: '',
  checkUPITermsConditions: false,
  successMessage: '',
})

const values = () => ({
  AePSEnableDisableInit: {
    ...blank(),
    resetAePSEnableDisable(): void {
      Object.assign(this, blank())
    },
  },
})

/** Switches payments with Aadhaar on and off. */
export class AadhaarPayments extends subject({ values }) {}
