import menu from '../../public/navigation/menuUIAccessConfig.json'
import { features } from './adapters'
import type { Customer } from './customers'

/** Opens the pages that only show what the app could do, and the older twins of a journey. */
const SAMPLES = 'SAMPLES'
/** Marks the menu entries that need no code. */
const BASIC = 'BASIC'

const usual = features.flatMap(feature => feature.accessCodes ?? [])
const ofCompanies = features.flatMap(feature => feature.companyAccessCodes ?? [])
const inMenu = Object.values(menu.menuItems)
  .map(item => String(item.menuAccessString))
  .filter(code => code !== BASIC)

export const accessCodesFor = ({ userId, approvers }: Customer): string[] => [
  ...new Set([
    ...usual,
    ...(approvers ? ofCompanies : []),
    ...(userId === 'everything' ? [...inMenu, SAMPLES] : []),
  ]),
]
