import { asChosen } from '@/utils/accounts/chosen'
import { accountName, nameOfNumber } from '@/utils/accounts/ownAccounts'
import { firstOf, maybe, read, withKnown } from '@/utils/connection/blanks'
import type { ResponseRecord } from '@/utils/connection/messages'
import { proofIn } from '@/utils/connection/records'
import { dayParts, isValidDate, MONTHS, type ChosenDate } from '@/utils/format/dates'
import { joined, upToBar } from '@/utils/format/names'
import { offerIn, openForm } from '../forms'
import { subject } from '../subjects'
import { withValues, type ViewModelContext } from '../ViewModel'
import { accountDetails, accountOffer, type AccountDetails, type AccountOffer } from './applicationReplies'
import { RequestFields } from './RequestFields'

const blank = () => ({
  accountOpenDate: '' as ChosenDate,
  accountOpenDay: '',
  accountOpenMonth: '',
  accountOpenYear: '',
  /** The bank may put a bar and more behind the currency. */
  selectedCurrency: '',
  accountOpenAmount: '',
  selectedBranch: '',
  /** The `accountId` of the account that pays. */
  selectedAccountNumber: '',
  accountHolderName: '',
  addressDetails: '',
  selectedCity: '',
  postalCode: '',
  selectedCountry: '',
  authResponse: read(accountDetails, undefined),
  /** "true" when the bank's host opens the account, "false" when an officer does. */
  isOnline: 'false',
  responseText: [] as string[],
  /** The customer comes back to the form, which then keeps what it has. */
  isBack: false,

  // For a bank's own workflow: our own sends the parts, and the proofs as they are typed.
  /** The form has not been offered yet. */
  initialPage: true,
  /** The confirmation asks for no proof. */
  authStatus: true,
  transactionPassword: '',
  /** "5,March,2025" */
  accountOpenDateFormat: '',
  /** "5/3/2025" */
  accountOpenDateConfiemPageFormat: '',
  accountOpenDateConfiemPageAddress: '',
})

/** What the customer enters for a new account. */
class OperativeAccountModel extends withValues(blank) {
  get currency(): string {
    return upToBar(this.selectedCurrency)
  }

  /** Names the event by who opens the account: the bank answers only that one. */
  getSubmitEvent(): string {
    return this.isOnline === 'true' ? 'onOperativeAccountSubmitOnlineClick' : 'onOperativeAccountSubmitClick'
  }

  unFormatNumbers(): void {
    const { CurrencyConfigProcessor } = this.context.services
    this.accountOpenAmount = CurrencyConfigProcessor.plainAmount(this.accountOpenAmount, this.currency)
  }

  resetOperativeAccountModel(): void {
    Object.assign(this, blank())
  }
}

const offerOf = ({ accountsList, ...lists }: AccountOffer, initResponce: ResponseRecord = {}) => ({
  ...lists,
  accountList: accountsList,
  /** For a bank's own workflow: all that the bank has said for the form. */
  initResponce,
})

/** What the form offers. */
class OpenNewOperativeAccount extends withValues(() => offerOf(read(accountOffer, undefined))) {
  private get model(): OperativeAccountModel {
    return this.context.root.services.operativeAccountModel
  }

  /** Answers the code of the chosen currency, without what the bank puts behind it. @forBanks */
  setCurrency(): string {
    return this.model.currency
  }

  /** @forBanks */
  unFormatNumbers(): void {
    this.model.unFormatNumbers()
  }
}

const values = (context: ViewModelContext) => ({
  openNewOperativeAccount: new OpenNewOperativeAccount(context),
  operativeAccountModel: new OperativeAccountModel(context),
})

/** Opening an account that another one pays for. */
export class OperativeAccounts extends subject({ values, uses: [RequestFields] }) {
  initOpenOperativeAccount(records?: ResponseRecord[]): void {
    const { operativeAccountModel: model, openNewOperativeAccount: form } = this
    openForm(model, offerIn(records, accountOffer), offer => {
      model.resetOperativeAccountModel()
      model.initialPage = false
      Object.assign(form, offerOf(offer, records?.[0]))
    })
    const { currencyList, countryList } = form
    if (currencyList.length === 1) model.selectedCurrency = currencyList[0]!.currencyCode
    if (countryList.length === 1) model.selectedCountry = countryList[0]!.countryCode
    this.leaveWithoutAccounts(form.accountList, 'onServicesClick')
  }

  /** The customer has left the form and what follows it. */
  forgetOperativeAccount(): void {
    this.operativeAccountModel.resetOperativeAccountModel()
    Object.assign(this.openNewOperativeAccount, offerOf(read(accountOffer, undefined)))
  }

  /** Writes the day and the address as they are sent and shown. */
  operativeAccountSubmitClick(): void {
    const { operativeAccountModel: model } = this
    if (!isValidDate(model.accountOpenDate)) return
    const { date, month, year } = dayParts(model.accountOpenDate)
    const monthName =
      this.context.root.appLiterals.APP.COMMON.MONTHS[MONTHS[model.accountOpenDate.getMonth()]!]
    const { addressDetails, selectedCity, postalCode, selectedCountry } = model
    Object.assign(model, {
      accountOpenDay: date,
      accountOpenMonth: month,
      accountOpenYear: year,
      accountOpenDateFormat: [date, monthName, year].join(','),
      accountOpenDateConfiemPageFormat: [date, month, year].join('/'),
      accountOpenDateConfiemPageAddress: joined(
        ',',
        addressDetails,
        selectedCity,
        postalCode,
        selectedCountry,
      ),
    })
  }

  /** Makes the form ready to be sent. */
  prepareOperativeAccount(): void {
    const { operativeAccountModel: model } = this
    this.context.root.resetAuthorisation()
    Object.assign(model, { authResponse: read(accountDetails, undefined), isOnline: '' })
    model.unFormatNumbers()
    this.operativeAccountSubmitClick()
  }

  initOpenOperativeAccountConfirmPage(records?: ResponseRecord[]): void {
    const details = firstOf(records, maybe(accountDetails))
    if (!details) return
    this.operativeAccountModel.authResponse = details
    this.operativeAccountModel.isOnline = String(details.isOnline ?? '')
    this.operativeAccountModel.authStatus = proofIn(records) === ''
  }

  /** The account as the customer wants it: in the bank's words, or else as it was entered. */
  wantedAccount(details: AccountDetails) {
    const { operativeAccountModel: model, openNewOperativeAccount: offer } = this
    const { accountOpenDate: day, addressDetails, selectedCity, postalCode, selectedCountry } = model
    const payer = offer.accountList.find(({ accountId }) => accountId === model.selectedAccountNumber)
    const country = offer.countryList.find(({ countryCode }) => countryCode === selectedCountry)
    const told = withKnown(details, {
      accountNumber: payer?.accountNumber ?? '',
      branchName:
        offer.branchList.find(({ branchId }) => branchId === model.selectedBranch)?.branchName ?? '',
      processDate: isValidDate(day) ? this.context.root.displayDate(day) : '',
      minOpeningAmount: model.accountOpenAmount,
    })
    return {
      ...told,
      payer: asChosen(nameOfNumber(offer.accountList, told.accountNumber), payer ? accountName(payer) : ''),
      address: joined(
        ', ',
        addressDetails,
        selectedCity,
        postalCode,
        country?.countryName || selectedCountry,
      ),
    }
  }

  /** For a bank whose confirmation and result name what was entered. @forBanks */
  initOpenNewAcConfirm(records?: ResponseRecord[]): void {
    const entered = {
      minOpeningAmount: '',
      userAccId: '',
      address: '',
      city: '',
      pincode: '',
      countryName: '',
    }
    const details = firstOf(records, maybe(entered))
    if (!details) return
    const { minOpeningAmount, userAccId, address, city, pincode, countryName } = details
    Object.assign(this.operativeAccountModel, {
      accountOpenAmount: minOpeningAmount,
      selectedAccountNumber: userAccId,
      addressDetails: joined(',', address, city, pincode, countryName),
    })
  }

  /** @forBanks */
  initOpenNewAcSuccess(records?: ResponseRecord[]): void {
    const address = { address: '', city: '', state: '', country: '', pincode: '' }
    const result = firstOf(records, maybe({ operativeAccountOpeningResponse: '', ...address }))
    if (!result) return
    Object.assign(this.operativeAccountModel, {
      responseText: result.operativeAccountOpeningResponse.split('.'),
      addressDetails: joined(',', result.address, result.city, result.state, result.country, result.pincode),
    })
  }
}
