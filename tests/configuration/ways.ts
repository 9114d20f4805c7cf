import { dirname } from 'node:path/posix'
import ts from 'typescript'
import type { Whole } from './checks'
import type { Code } from './code'
import { eventsOf, placesOf, targetsOf } from './events'

/** The names in a piece of code or a document, alone and with their holders: "submit" and "creditCard.submit". */
function namesIn(text: string): string[] {
  const code = text.replace(/\/\*[^]*?\*\/|^\s*\/\/.*/gm, '')
  const names = Array.from(code.matchAll(/(?:\b(\w+)[?!]?\.)?\b(\w+)/g)).flatMap(([, holder, name]) =>
    holder ? [holder, name!, `${holder}.${name}`] : [name!],
  )
  return [...new Set(names)]
}

/** An operation, member or table with a name, the names in it, and those of them that are operations. */
interface Operation {
  file: string
  names: string[]
  uses?: Operation[]
}
type Operations = Map<string, Operation[]>

function readOperations(files: Iterable<[path: string, text: string]>): Operations {
  const operations: Operations = new Map()
  for (const [file, text] of files) {
    const visit = (node: ts.Node): void => {
      const isOperation =
        ts.isMethodDeclaration(node) ||
        ts.isAccessor(node) ||
        ts.isPropertyDeclaration(node) ||
        ts.isFunctionDeclaration(node) ||
        (ts.isVariableDeclaration(node) && ts.isSourceFile(node.parent.parent.parent))
      if (isOperation && node.name && ts.isIdentifier(node.name)) {
        const { text: name } = node.name
        operations.set(name, [...(operations.get(name) ?? []), { file, names: namesIn(node.getText()) }])
      }
      ts.forEachChild(node, visit)
    }
    visit(ts.createSourceFile(file, text, ts.ScriptTarget.Latest, true))
  }
  return operations
}

/** What so many files have under one name leads on only within its folder, or with its holder. */
const COMMON_WORD = 4

/** The operations that a name can stand for in a file. */
function meantBy(path: string, origin: string, operations: Operations): Operation[] {
  const [name, holder] = path.split('.').reverse() as [string, string?]
  const all = operations.get(name) ?? []
  if (holder) return all.filter(({ file }) => file.split(/[/.]/).includes(holder))
  const own = all.filter(({ file }) => file === origin)
  if (own.length) return own
  const near = all.filter(({ file }) => dirname(file) === dirname(origin))
  const isCommon = new Set(all.map(({ file }) => file)).size >= COMMON_WORD
  return near.length || isCommon ? near : all
}

const filesOf = ({ features }: Code) => new Map(Object.values(features).flatMap(files => [...files]))

const readers = new WeakMap<Code, (text: string) => Set<string>>()

/** Gives all names that a text leads to, through the operations that it names and those that they name. */
function readerOf(code: Code): (text: string) => Set<string> {
  const operations = readOperations([...filesOf(code)].filter(([path]) => path.endsWith('.ts')))
  const known = new Map<string, Set<string>>()
  return text => {
    let names = known.get(text)
    if (names) return names
    const used = new Set<Operation>([{ file: '', names: namesIn(text) }])
    for (const one of used) {
      one.uses ??= one.names.flatMap(name => meantBy(name, one.file, operations))
      for (const next of one.uses) used.add(next)
    }
    names = new Set(Array.from(used).flatMap(one => one.names))
    known.set(text, names)
    return names
  }
}

/** The frame opens pages over others, and the engine those that the bank asks for. */
const FRAME = /^src\/(App\.vue|components|controllers|framework|mobilefirstbuild|processors)\b/

/** Pages that no customer can come to from the first one. */
export function* ways({ documents, code }: Whole): Iterable<string> {
  const { app, menu, pages, workflows } = documents
  const namesFrom = readers.get(code) ?? readerOf(code)
  readers.set(code, namesFrom)
  const events = eventsOf(documents)
  const places = placesOf(documents)
  const reached = new Set<string>()
  const waiting: [page: string, subFeature: string][] = []

  function reach(page: string | undefined, subFeatures: Iterable<string>): void {
    for (const subFeature of page ? subFeatures : []) {
      const place = `${subFeature}/${page}`
      if (!reached.has(place)) waiting.push([page!, subFeature])
      reached.add(place)
    }
  }
  /** Where a text can lead from a page, or from anywhere. */
  function follow(text: string, page?: string, subFeature?: string): void {
    const names = namesFrom(text)
    for (const event of events) {
      const isHere = event.isGlobal || (event.page === page && event.subFeature === subFeature)
      if (!isHere || !names.has(event.entry.eventName)) continue
      for (const target of targetsOf(event)) {
        const { pageName = '', subFeature: other = subFeature } = target
        reach(pageName, other ? [other] : (places.get(pageName) ?? ['']))
      }
    }
    for (const name of names)
      if (pages[name]) reach(name, subFeature ? [subFeature] : (places.get(name) ?? ['']))
  }

  const start = workflows.find(({ subFeatureName }) => subFeatureName === app.subFeatureStart)
  reach(start?.startPage, [app.subFeatureStart])
  for (const { event, Properties } of menu) follow(`${event.eventname} ${Properties.extraAction}`)
  for (const [path, text] of filesOf(code)) if (FRAME.test(path)) follow(text)
  for (const [page, subFeature] of waiting) {
    const help = pages[page]?.showHelp ? ' onHelpClick' : ''
    follow(code.pages[page]?.text + help, page, subFeature)
  }
  const names = new Set(waiting.map(([page]) => page))
  for (const page of Object.keys(pages)) if (!names.has(page)) yield `no way leads to ${page}`
}
