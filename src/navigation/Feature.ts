import type { Component } from 'vue'
import type { EventFacts } from '@/processors/workflow'
import type { Subject, Together } from '@/viewModels/subjects'
import type { ViewModelClass, ViewModelContext } from '@/viewModels/ViewModel'

/** `features.ts` fills these three: what every feature brings to the root scope, and their names. */
export interface ViewModels {}
export interface FeatureOperations {}
export interface FeatureNames {}

/** A bank's features add the texts of their pages: groups of their own below `APP`. */
export interface BankTexts {}

export type ViewModelName = keyof ViewModels
export type FeatureName = keyof FeatureNames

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
  /** What the app itself knows of its pages' events, by their names. A workflow says it only where that differs. */
  events?: Record<string, Record<string, EventFacts>>
  /** `import.meta.glob('./resources/*.vue')` */
  pages: Record<string, () => Promise<unknown>>
  /** What else must be done before its first page opens, and again after every new start of the app. */
  prepare?(context: ViewModelContext): Promise<unknown>
}

export type PageModule = { default: Component }

/** All features of the app, as they are handed to who loads them. */
export interface FeatureList {
  /** What comes with the first script. */
  start: Feature
  /** In the order in which an idle phone fetches them. */
  features: Record<FeatureName, () => Promise<{ default: Feature }>>
}

type Part<Of, Name extends keyof Feature> = Of extends Record<Name, infer Given> ? Given : never
type All<Each> = (Each extends unknown ? (each: Each) => void : never) extends (all: infer Sum) => void
  ? Sum
  : never
type Classes<Loaded> = All<Part<Loaded, 'ofRun'> | Part<Loaded, 'ofJourney'>>
type Instance<Class> = Class extends ViewModelClass<infer Made> ? Made : never
type SubjectsOf<Name, Added> = Added extends unknown
  ? Name extends keyof Added
    ? Together<Added[Name]>
    : never
  : never

/** The view models of features, each with the subjects that others add. */
export type ViewModelsOf<Loaded> = {
  -readonly [Name in keyof Classes<Loaded>]: Instance<Classes<Loaded>[Name]> &
    All<SubjectsOf<Name, Part<Loaded, 'subjects'>>>
}
export type OperationsOf<Loaded> = All<
  Loaded extends { operations(context: never): infer Given } ? Given : never
>
