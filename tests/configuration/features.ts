import type { RootScope } from '@/controllers/RootScope'
import type { FeatureName } from '@/navigation/Feature'
import type { EventEntry } from '@/processors/workflow'
import { readActions } from '@/utils/expressions/actions'
import { ViewModel, type ViewModelContext } from '@/viewModels/ViewModel'
import type { Whole } from './checks'
import { withoutComments } from './code'

/** The app as it is when nothing but one feature has been asked for, and while only the first page is there. */
export type Alone = Record<FeatureName | 'start', ViewModelContext>

/** Names on the root scope, and members of its view models as "name.member". */
function namesOn(root: RootScope): string[] {
  return Object.entries(root).flatMap(([name, held]: [string, unknown]) => {
    const members = []
    for (let at = held; at instanceof ViewModel; at = Object.getPrototypeOf(at)) {
      members.push(...Object.getOwnPropertyNames(at))
    }
    return [name, ...members.map(member => `${name}.${member}`)]
  })
}

/** The names that a file takes from the root scope, alone and with each member that follows one. */
function namedIn(text: string): string[] {
  const code = withoutComments(text)
  const [script = '', template = ''] = code.split(/^<template>/m)
  const all = (pattern: RegExp, within: string) => [...within.matchAll(pattern)].map(([, found]) => found!)
  const bound = all(/(?:\s(?:[:@#]|v-)[\w:.-]*="|\{\{)(.*?)(?:"|\}\})/gs, template).join(' ')
  const declared = all(/\b(?:const|let|function) (\w+|\{[^}]*\})/g, script).flatMap(one => all(/(\w+)/g, one))
  const names = [
    ...all(/\b(?:root|useRoot\(\))\.(\w+)/g, code),
    ...all(/\{([^{}]*)\} = (?:[\w.]*\.)?(?:root|useRoot\(\))$/gm, code).flatMap(list => all(/(\w+)/g, list)),
    ...all(/(?<![\w.'])(\w+)/g, bound).filter(name => !declared.includes(name)),
  ]
  const members = [...code.matchAll(/\b(?=(\w+)\??\.(\w+))/g)].filter(([, name]) => names.includes(name!))
  return [...names, ...members.map(([, name, member]) => `${name}.${member}`)]
}

/** The names that expressions in documents take from the root scope, alone and with one member. */
const namedBy = (expressions: unknown[]) =>
  expressions.flatMap(one => String(one).split(',')).flatMap(one => /^(\w+)(?:\.\w+)?/.exec(one) ?? [])

/**
 * Who names what only a feature brings that may not be there. An idle phone fetches them all, so no journey would find
 * this out; a customer in a hurry would.
 */
export function* features({ documents, code, root, alone }: Whole): Iterable<string> {
  const everything = namesOn(root)
  const lacking = new Map(
    Object.entries(alone).map(([feature, context]) => {
      const here = new Set(namesOn(context.root))
      return [feature, new Set(everything.filter(name => !here.has(name)))]
    }),
  )
  function* check(place: string, names: string[], feature: keyof Alone): Iterable<string> {
    const [name] = names.filter(one => lacking.get(feature)!.has(one))
    if (name) yield `${place} names ${name}, which ${feature} does not bring`
  }

  for (const [feature, files] of Object.entries(code.features)) {
    for (const [file, text] of files) {
      // What a file has had loaded itself is there too.
      const waitedFor = [...text.matchAll(/await [\w.]*loadFeature\('(\w+)'\)/g)].map(([, other]) => other)
      const names = namedIn(text).filter(name =>
        waitedFor.every(other => lacking.get(other as FeatureName)!.has(name)),
      )
      yield* check(file, names, feature as keyof Alone)
    }
  }

  const { FeatureLoader } = alone.start.services
  const brings = (feature: FeatureName, other: FeatureName) =>
    alone[feature].services.FeatureLoader.isLoaded(other)
  const { listed, workflows, pages, validations, menu } = documents
  for (const [at, { subFeatureName, pageNavigation }] of workflows.entries()) {
    for (const [page, entries] of pageNavigation.flatMap(Object.entries<EventEntry[]>)) {
      // Global events stand under no page. Who raises one has filled in what it sends.
      if (!pages[page]) continue
      // A workflow may lead to a page of a feature that its own uses.
      const [ofWorkflow, ofPage] = [
        FeatureLoader.featureOf(listed[at]!),
        FeatureLoader.featureOf(pages[page].templateUrl),
      ]
      const feature = brings(ofWorkflow, ofPage) ? ofWorkflow : ofPage
      if (!brings(feature, ofWorkflow))
        yield `${page} has events in ${subFeatureName}, which ${feature} does not bring`
      for (const { eventName, parameters = {}, validationParams = [] } of entries) {
        const checks = validationParams.flatMap(field => validations[field] ?? []).flatMap(Object.values)
        const names = namedBy([...Object.values(parameters).flat(), ...validationParams, ...checks])
        yield* check(`${eventName} of ${subFeatureName}/${page}`, names, feature)
      }
    }
  }
  for (const { menuId, Properties } of menu) {
    const actions = [Properties.extraAction, Properties.shownIf].flatMap(
      text => readActions(text ?? '') ?? [],
    )
    const names = namedBy(actions.flatMap(({ target, value }) => [target, value]))
    yield* check(`the menu entry ${menuId}`, names, 'common')
  }
}
