import type { ViewModelContext } from '@/viewModels/ViewModel'
import { QTBLoggerImpl } from './QTBLoggerImpl'
import { QTBMBaaSImpl } from './QTBMBaaSImpl'

/** The build that reaches the bank over plain HTTPS. */
export function connect({ root, services }: ViewModelContext): void {
  services.QTBLoggerImpl = new QTBLoggerImpl()
  services.QTBMBaaSImpl = new QTBMBaaSImpl(root, services)
}
