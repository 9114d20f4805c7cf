import { newSessionRecord } from '@/controllers/RootScope'
import { constructors, journeyViewModels, type ViewModelName, type ViewModels } from './registry'
import type { ViewModel, ViewModelContext } from './ViewModel'

function make(context: ViewModelContext, names: readonly ViewModelName[]): void {
  const models: Partial<Record<ViewModelName, ViewModel>> = context.root as Partial<ViewModels>
  for (const name of names) models[name] = new constructors[name](context)
}

/** At start-up: every view model, in the order of the registry, so that each finds the ones it needs. */
export function makeViewModels(context: ViewModelContext): void {
  make(context, Object.keys(constructors) as ViewModelName[])
}

/** The view models of a journey made anew; those of the whole run stay. */
export function newJourney(context: ViewModelContext): void {
  make(context, journeyViewModels)
}

/** At sign-out: nothing of the customer stays in memory for the next one to see. */
export function forgetCustomer(context: ViewModelContext): void {
  const { root, services } = context
  services.ActionProcessor.forget()
  Object.assign(root, {
    fields: newSessionRecord(root.currentDateObj),
    homeCurrencyCode: null,
    serverBusinessDate: null,
    userDateFormat: '',
    pushData: {},
    unreadCount: 0,
    popoverObject: null,
    prevRequest: null,
  })
  newJourney(context)
  for (const name of Object.keys(constructors) as ViewModelName[]) root[name].forget()
}
