import type { RootScope } from '@/controllers/RootScope'

export declare class BaseValidationService {
  constructor(root: RootScope)
}
