import type { RootScope } from '@/controllers/RootScope'
import type { Services } from '@/controllers/Services'

export declare class ValidationService {
  constructor(root: RootScope, services: Services)
  performValidation(fields: readonly string[]): boolean
}
