import type { PhoneBridge } from '../../src/plugins/bridge'

type Answer = unknown

/** What a native service can do, by the name of the action, with the first entry of the argument list. */
export type Actions<Argument = never> = Record<string, (argument: Argument) => Answer>

/** The one entry to the native services. What crosses it is JSON, and answers come later. */
export function createBridge(services: Record<string, Actions>): PhoneBridge {
  return {
    exec(success, failure, service, action, args) {
      const run = services[service]?.[action]
      if (!run) throw new Error(`The simulated phone has no service "${service}" with the action "${action}"`)
      const [argument] = JSON.parse(JSON.stringify(args)) as [never]
      void Promise.resolve(argument).then(run).then(success, failure)
    },
  }
}
