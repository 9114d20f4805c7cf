import { markRaw } from 'vue'
import type { Uses } from '@/controllers/Services'
import { readDocument } from '@/utils/documents/readDocument'
import type { FavoriteItem, MenuItems } from './workflow'

/** The list in both documents goes to the root scope, which must not make it reactive. */
async function readItems<T extends object>(path: string): Promise<{ menuItems?: T }> {
  const document = await readDocument<{ menuItems?: T }>(path)
  if (document.menuItems) markRaw(document.menuItems)
  return document
}

/** Reads the entries of the side menu, each with its access rule. */
export class MenuUIAccessProcessor {
  private readonly services: Uses<'Logger'>

  constructor(services: Uses<'Logger'>) {
    this.services = services
  }

  async init(): Promise<{ menuItems?: MenuItems }> {
    const document = await readItems<MenuItems>('navigation/menuUIAccessConfig.json')
    this.services.Logger.debug('Finished processing menuUIAsaccess configuration')
    return document
  }
}

/** Reads which event each favourite opens. */
export class MenuProfileConfigProcessor {
  private readonly services: Uses<'Logger'>

  constructor(services: Uses<'Logger'>) {
    this.services = services
  }

  async init(): Promise<{ menuItems?: FavoriteItem[] }> {
    const document = await readItems<FavoriteItem[]>('navigation/menuProfileConfig.json')
    this.services.Logger.debug('Finished processing menuProfile configuration')
    return document
  }
}
