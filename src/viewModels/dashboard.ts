import type { ResponseRecord } from '@/utils/connection/messages'
import { ViewModel } from './ViewModel'

export class Dashboard extends ViewModel {
  /** Access codes of the menu entries that the customer may use. */
  menuOptionList: string[] | null | undefined = null

  getMenuOptionDetails(record: ResponseRecord): void {
    this.menuOptionList = record.MenuOptionList as string[] | undefined
  }

  override forget(): void {
    this.menuOptionList = null
  }
}
