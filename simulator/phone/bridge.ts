import type { PhoneBridge } from '../../src/plugins/bridge'

/** What a native service can do, by the name of the action. It gets the argument list, and fails by throwing. */
export type Actions<Arguments extends unknown[] = never[]> = Record<string, (...args: Arguments) => unknown>

/** The one entry to the native services. What crosses it is JSON, and answers come later. */
export function createBridge(services: Record<string, Actions>): PhoneBridge {
  return {
    exec(success, failure, service, action, args) {
      const run = services[service]?.[action]
      if (!run) throw new Error(`The simulated phone has no service "${service}" with the action "${action}"`)
      void Promise.resolve(JSON.parse(JSON.stringify(args)) as never[])
        .then(sent => run(...sent))
        .then(success, (error: unknown) => failure(error instanceof Error ? error.message : error))
    },
  }
}
