import { existsSync, readdirSync } from 'node:fs'
import { join } from 'node:path'
import { pathToFileURL } from 'node:url'
import type { Adapter } from './adapter'
import type { Feature } from './Feature'
import * as listed from './features'

type Listed = typeof listed

/** Those of the product. Another bank's are there, too, but only known when it runs. */
export type AdapterName = { [Name in keyof Listed]: keyof Listed[Name]['adapters'] }[keyof Listed]

const OWN = join(import.meta.dirname, '../extensions')

/** What another bank answers for the features of its own: each script in `simulator/extensions/` exports some. */
async function readOwn(): Promise<Record<string, Feature>> {
  const files = existsSync(OWN) ? readdirSync(OWN).filter(file => /(?<!\.(test|d))\.ts$/.test(file)) : []
  const scripts = files.map(file => import(/* @vite-ignore */ pathToFileURL(join(OWN, file)).href))
  return Object.assign({}, ...(await Promise.all(scripts)))
}

const all: Record<string, Feature> = { ...listed, ...(await readOwn()) }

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

export const features: Feature[] = Object.values(all)

export const owners = ownersAmong(all)

/** Every service that the bank answers. */
export const adapters: Record<AdapterName, Adapter> = Object.assign({}, ...features.map(one => one.adapters))

export const isAdapter = (name: string): name is AdapterName => Object.hasOwn(adapters, name)
