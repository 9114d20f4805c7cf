import type { Uses } from '@/controllers/Services'

/** Told when the engine has started. Sign-in challenges go to the realm's own handler, never here. */
export class AuthenticationEventHandler {
  private readonly services: Uses<'Logger'>

  constructor(services: Uses<'Logger'>) {
    this.services = services
  }

  init(_page: unknown): void {
    this.services.Logger.fatal('Initializing the authentication event handler')
    this.services.Logger.fatal('Authentication event handler is already initialized')
  }
}
