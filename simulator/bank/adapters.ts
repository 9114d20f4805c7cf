import type { Adapter } from './adapter'
import type { Feature } from './Feature'
import * as listed from './features'

type Listed = typeof listed

export type AdapterName = { [Name in keyof Listed]: keyof Listed[Name]['adapters'] }[keyof Listed]

/** Who answers each adapter. Fails when two features claim one. */
export function ownersAmong(named: Record<string, Feature>): Map<string, Feature> {
  const owners = new Map<string, Feature>()
  for (const [name, feature] of Object.entries(named)) {
    for (const adapter of Object.keys(feature.adapters)) {
      if (owners.has(adapter)) {
        const other = Object.keys(named).find(one => named[one] === owners.get(adapter))
        throw new Error(`The features ${other} and ${name} both have the adapter ${adapter}.`)
      }
      owners.set(adapter, feature)
    }
  }
  return owners
}

export const features: Feature[] = Object.values(listed)

export const owners = ownersAmong(listed)

/** Every service that the bank answers. */
export const adapters: Record<AdapterName, Adapter> = Object.assign({}, ...features.map(one => one.adapters))
