import type { Services } from '@/controllers/Services'

export declare class AuthenticationEventHandler {
  constructor(services: Services)
  init(page: unknown): void
}
