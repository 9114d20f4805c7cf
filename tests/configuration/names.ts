import { dirname } from 'node:path/posix'
import ts from 'typescript'
import { withoutComments, type Code } from './code'

/** An operation, member or table with a name: what it names, and which others are meant by that. */
interface Operation {
  file: string
  names: string[]
  uses?: Operation[]
}

/** The operations of each name. */
type Operations = Map<string, Operation[]>

/** A name that so many files have leads on only within its folder, or with its holder. */
const COMMON_WORD = 4

/** The names in a piece of code or a document, alone and with their holders: "submit" and "creditCard.submit". */
function namesIn(text: string): string[] {
  // The pages on which a form is kept are no way to them.
  const code = withoutComments(text).replace(/\bkeepWithin\(\s*\[[^\]]*\]/g, '')
  const names = new Set<string>()
  for (const [, holder, name] of code.matchAll(/(?:\b(\w+)[?!]?\.)?\b(\w+)/g)) {
    names.add(name!)
    if (holder) names.add(holder).add(`${holder}.${name}`)
  }
  return [...names]
}

/** What is only declared comes from another file. */
const hasName = (node: ts.Node): node is ts.Node & { name: ts.Identifier } =>
  (ts.isMethodDeclaration(node) ||
    ts.isAccessor(node) ||
    ts.isPropertyDeclaration(node) ||
    ts.isFunctionDeclaration(node) ||
    (ts.isVariableDeclaration(node) && ts.isSourceFile(node.parent.parent.parent))) &&
  node.name !== undefined &&
  ts.isIdentifier(node.name) &&
  !(ts.getCombinedModifierFlags(node) & ts.ModifierFlags.Ambient)

function readOperations(files: Map<string, string>): Operations {
  const operations: Operations = new Map()
  for (const [file, text] of files) {
    const visit = (node: ts.Node): void => {
      if (hasName(node)) {
        const { text: name } = node.name
        operations.set(name, [...(operations.get(name) ?? []), { file, names: namesIn(node.getText()) }])
      }
      ts.forEachChild(node, visit)
    }
    // What a feature knows of its events leads nowhere.
    if (file.endsWith('.ts') && !file.endsWith('/feature.ts'))
      visit(ts.createSourceFile(file, text, ts.ScriptTarget.Latest, true))
  }
  return operations
}

/** The operations that a name can stand for in a file: its own, else those beside it, else any. */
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

export const filesOf = ({ features }: Code) => new Map(Object.values(features).flatMap(files => [...files]))

type NamesReader = (text: string) => Set<string>

/** Reading the code takes long, and it is the same for all documents. */
const readers = new WeakMap<Code, NamesReader>()

/** Gives all names that a text leads to, through the operations that it names and those that they name. */
export function namesReader(code: Code): NamesReader {
  const reader = readers.get(code) ?? readNames(code)
  readers.set(code, reader)
  return reader
}

function readNames(code: Code): NamesReader {
  const operations = readOperations(filesOf(code))
  const known = new Map<string, Set<string>>()

  function read(text: string): Set<string> {
    const names = new Set<string>()
    const used = new Set<Operation>([{ file: '', names: namesIn(text) }])
    for (const one of used) {
      for (const name of one.names) names.add(name)
      one.uses ??= one.names.flatMap(name => meantBy(name, one.file, operations))
      for (const next of one.uses) used.add(next)
    }
    known.set(text, names)
    return names
  }
  return text => known.get(text) ?? read(text)
}
