import { isSameIndex } from '@/utils/accounts/ownAccounts'
import type { TabOffer, TransferAccount } from './replies'
import { TabTransfer } from './TabTransfer'

const CREDIT_CARD = 'CCD'

/** A transfer between the customer's own accounts, or to an own credit card. */
export class SelfFundTransfer extends TabTransfer {
  readonly type = 'SFT'
  toAccountList: TransferAccount[] = []
  toAccountDetails: TransferAccount | undefined = undefined
  /** "C" for a credit card, "O" for any other account. */
  cpType: '' | 'C' | 'O' = ''
  /** All accounts that can receive, also the one that pays now. */
  private allReceivers: TransferAccount[] = []

  get receiver(): TransferAccount | undefined {
    return this.toAccountDetails
  }
  get receivers(): TransferAccount[] {
    return this.toAccountList
  }

  /** An account can't pay into itself. One that has paid before is offered again. */
  createToAccountList(): void {
    const { accountNumber, accountIndex } = this.fromAccountDetails ?? {}
    const alike = this.allReceivers.filter(one => one.accountNumber === accountNumber)
    // Of those that are masked alike, only one is the payer.
    const payer = alike[1] ? alike.find(one => isSameIndex(one.accountIndex, accountIndex)) : alike[0]
    this.toAccountList = this.allReceivers.filter(one => one !== payer)
  }

  setCpType(): void {
    const { cpType } = this.shared
    this.cpType = this.toAccountDetails?.productCategory === CREDIT_CARD ? cpType.CCP : cpType.SFT
  }

  override fromAccountSelect(account: TransferAccount): void {
    this.fromAccountDetails = account
    this.createToAccountList()
    this.toAccountDetails = undefined
    super.fromAccountSelect(account)
  }

  toAccountSelect(account: TransferAccount): void {
    this.toAccountDetails = account
    this.checkForExchangeRate()
  }

  override askForExchangeRate(): Promise<void> {
    this.setCpType()
    return super.askForExchangeRate()
  }

  override confirmClick(date: unknown): void {
    this.setCpType()
    super.confirmClick(date)
  }

  override resetFundTransferDetails(): void {
    super.resetFundTransferDetails()
    this.toAccountList = this.allReceivers = []
    this.toAccountDetails = undefined
    this.cpType = ''
  }

  protected takeReceivers({ toAccountList }: TabOffer): boolean {
    this.allReceivers = toAccountList ?? this.allReceivers
    this.createToAccountList()
    return this.toAccountList.length > 0
  }
}
