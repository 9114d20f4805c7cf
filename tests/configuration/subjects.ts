import { toRaw } from 'vue'
import type { Subject, Whole } from '@/viewModels/subjects'
import { ViewModel, type ViewModelContext } from '@/viewModels/ViewModel'

/** Every view model on the root or inside another, with the shortest path to it. */
function viewModelsOn(root: object): Map<ViewModel, string> {
  const paths = new Map<ViewModel, string>()
  function lookInto(holder: object, prefix: string): void {
    for (const [name, member] of Object.entries(holder)) {
      if (member instanceof ViewModel && !paths.has(member)) paths.set(member, prefix + name)
    }
  }
  lookInto(root, '')
  for (const [model, path] of paths) lookInto(model, `${path}.`)
  return paths
}

/** What a subject names: its values, fields, operations and accessors. */
function namesOf(Subject: Subject, whole: ViewModel, context: ViewModelContext): string[] {
  const alone = new Subject(context, Object.create(toRaw(whole)))
  const operations = Object.getOwnPropertyNames(Subject.prototype)
  return [...Object.keys(alone), ...operations.filter(name => name !== 'constructor' && name !== 'forget')]
}

/** The classes to which subjects were added, each with those subjects, from the first on. */
function* additionsTo(Class: Whole): Iterable<[Base: Whole, added: readonly Subject[]]> {
  if (!Class.subjects) return
  const Base: Whole = Object.getPrototypeOf(Class)
  yield* additionsTo(Base)
  if (Class.subjects !== Base.subjects) yield [Base, Class.subjects.slice(Base.subjects?.length)]
}

function* problemsOf(whole: ViewModel, context: ViewModelContext): Iterable<string> {
  const before = new Set<Subject>()
  const owners = new Map<string, string>()
  for (const [Base, added] of additionsTo(whole.constructor as Whole)) {
    // A view model that is given subjects later may have members of its own.
    const base = new Base(context)
    for (const Subject of added) {
      for (const used of Subject.uses ?? []) {
        if (!before.has(used) && !(base instanceof used))
          yield `${Subject.name} uses ${used.name}, which does not stand before it`
      }
      for (const name of namesOf(Subject, whole, context)) {
        const owner = owners.get(name) ?? (name in base ? 'the view model itself' : undefined)
        if (owner) yield `${name} is claimed by both ${owner} and ${Subject.name}`
        else owners.set(name, Subject.name)
      }
      before.add(Subject)
    }
  }
}

/** What doesn't fit among the subjects of the view models, which must all have been made. */
export function* subjectProblems(context: ViewModelContext): Iterable<string> {
  for (const [model, path] of viewModelsOn(context.root)) {
    for (const problem of problemsOf(model, context)) yield `${path}: ${problem}`
  }
}
