export interface LoggerOperations {
  info(message: string): void
  debug(message: string): void
  fatal(message: string): void
}

/** The log. It says what happened, never what was in a request, a reply or a field. */
export declare class Logger implements LoggerOperations {
  init(implementation: LoggerOperations): void
  info(message: string): void
  debug(message: string): void
  fatal(message: string): void
}
