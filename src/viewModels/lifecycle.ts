import { rootDefaults, type RootValues } from '@/controllers/RootScope'
import {
  constructors,
  journeyViewModels,
  viewModelNames,
  type ViewModelName,
  type ViewModels,
} from './registry'
import type { ViewModel, ViewModelContext } from './ViewModel'

function make(context: ViewModelContext, names: readonly ViewModelName[]): void {
  const models: Partial<Record<ViewModelName, ViewModel>> = context.root as Partial<ViewModels>
  for (const name of names) models[name] = new constructors[name](context)
}

/** At start-up: every view model, in the order of the registry, so that each finds the ones it needs. */
export function makeViewModels(context: ViewModelContext): void {
  make(context, viewModelNames)
}

/** The view models of a journey made anew; those of the whole run stay. */
export function newJourney(context: ViewModelContext): void {
  make(context, journeyViewModels)
}

/** Root values that tell of the customer, and what stands open over the page. */
const OF_CUSTOMER: readonly (keyof RootValues)[] = [
  'fields',
  'stepupAuthentication',
  'forcePasswordModel',
  'homeCurrencyCode',
  'serverBusinessDate',
  'userDateFormat',
  'formattedAmounts',
  'pushData',
  'popoverObject',
  'prevRequest',
  'lastFailure',
  'varTemp',
  'pageErrorArr',
  'pageErrorCode',
  'confirmationObj',
  'showToast',
  'toastMessage',
  'isSidenavOpen',
  'showProfileMenu',
  'confirmationDialog',
  'toggleHelp',
  'showCampaignFlag',
  'inlineCampaign',
  'showCampaignOverlayFlag',
  'popupCampaign',
]

/** At sign-out: nothing of the customer stays in memory for the next one to see. */
export function forgetCustomer(context: ViewModelContext): void {
  const { root, page, services } = context
  services.ActionProcessor.forget()
  Object.assign(page, { successResponse: {}, errorResponse: {} })
  root.analytics.userProfile.customerName = ''
  const defaults = rootDefaults(root.currentDateObj)
  Object.assign(root, Object.fromEntries(OF_CUSTOMER.map(name => [name, defaults[name]])))
  newJourney(context)
  for (const name of viewModelNames) root[name].forget()
}
