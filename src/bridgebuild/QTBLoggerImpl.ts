import { whenIdle } from '@/components/whenIdle'
import type { LoggerOperations } from '@/utils/logging/Logger'

/** Writes every level to the web view's console. That costs a cheap phone time, so no page waits for it. */
export class QTBLoggerImpl implements LoggerOperations {
  private readonly lines: string[] = []

  info(message: string): void {
    this.write(message)
  }

  debug(message: string): void {
    this.write(message)
  }

  fatal(message: string): void {
    this.write(message)
  }

  private write(message: string): void {
    if (this.lines.push(message) > 1) return
    whenIdle(() => {
      for (const line of this.lines.splice(0)) console.log(line)
    })
  }
}
