import type { LoggerOperations } from '@/utils/logging/Logger'

/** Writes every level to the web view's console. */
export class QTBLoggerImpl implements LoggerOperations {
  info(message: string): void {
    console.log(message)
  }

  debug(message: string): void {
    console.log(message)
  }

  fatal(message: string): void {
    console.log(message)
  }
}
