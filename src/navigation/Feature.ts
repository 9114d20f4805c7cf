import type { Component } from 'vue'
import type { Subject, Together } from '@/viewModels/subjects'
import type { ViewModelClass, ViewModelContext } from '@/viewModels/ViewModel'
import type { FeatureName, features } from './features'
import type start from './start'

/** What a folder's `feature.ts` brings. Its workflows are those in the folder of the same name in `public/navigation/`. */
export interface Feature {
  /** Those whose view models or operations it names. Every feature has what `common` brings. */
  uses?: readonly FeatureName[]
  /** View models that live for the whole run, by their names on the root scope. */
  ofRun?: Record<string, ViewModelClass>
  /** Those that are made anew whenever the sign-in page opens or a journey starts. */
  ofJourney?: Record<string, ViewModelClass>
  /** More subjects for view models that the start or a used feature has brought. */
  subjects?: Record<string, readonly Subject[]>
  /** Operations that pages and documents reach by their plain names. */
  operations?(context: ViewModelContext): object
  /** `import.meta.glob('./resources/*.vue')` */
  pages: Record<string, () => Promise<unknown>>
  /** What else must be done before its first page opens, and again after every new start of the app. */
  prepare?(context: ViewModelContext): Promise<unknown>
}

export type PageModule = { default: Component }

type Loaded = Awaited<ReturnType<(typeof features)[FeatureName]>>['default'] | typeof start
type Part<Of, Name extends keyof Feature> = Of extends Record<Name, infer Given> ? Given : never
type All<Each> = (Each extends unknown ? (each: Each) => void : never) extends (all: infer Sum) => void
  ? Sum
  : never

type Classes = All<Part<Loaded, 'ofRun'> | Part<Loaded, 'ofJourney'>>
type SubjectsOf<Name, Added = Part<Loaded, 'subjects'>> = Added extends unknown
  ? Name extends keyof Added
    ? Together<Added[Name]>
    : never
  : never

/** As they are when every feature is here. The configuration check finds who names one that may not be. */
export type ViewModels = {
  -readonly [Name in keyof Classes]: InstanceType<Classes[Name]> & All<SubjectsOf<Name>>
}
export type ViewModelName = keyof ViewModels
export type FeatureOperations = All<ReturnType<Part<Loaded, 'operations'>>>
