import { facadeOf, nothing } from '../connection/facade'

export interface LoggerOperations {
  info(message: string): void
  debug(message: string): void
  fatal(message: string): void
}

declare global {
  /** The app's log, for scripts that are given no services. */
  var logger: LoggerOperations
}

/** The log. It says what happened, never what was in a request, a reply or a field. */
export class Logger extends facadeOf<LoggerOperations>({ info: nothing, debug: nothing, fatal: nothing }) {
  constructor() {
    super()
    globalThis.logger = this
  }
}
