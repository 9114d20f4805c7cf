import type { Services } from '@/controllers/Services'
import type { FavoriteItem, MenuItems } from './workflow'

export declare class MenuUIAccessProcessor {
  constructor(services: Services)
  init(): Promise<{ menuItems: MenuItems }>
}

export declare class MenuProfileConfigProcessor {
  constructor(services: Services)
  init(): Promise<{ menuItems: FavoriteItem[] }>
}
