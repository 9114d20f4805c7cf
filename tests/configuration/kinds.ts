import ts from 'typescript'

const PRELUDE = `
import type { AppConfiguration, ExternalServersDocument, FavoriteItem, FeaturesDocument, MenuItem, PagesDocument, WorkflowDocument } from './workflow'
type Given<T> = T extends (infer One)[] ? Given<One>[] : T extends object ? { [Name in keyof T]?: Given<T[Name]> } : T
type Entry = Given<MenuItem> & { Properties: object; event: object }
const document: `

/** The other documents hold hardly more than texts. */
const TYPES: Record<string, string> = {
  'mobileAppConfig.json': 'Given<AppConfiguration>',
  'navigation/PagesConfig.json': 'Given<PagesDocument>',
  'navigation/externalServersConfig.json': 'Given<ExternalServersDocument>',
  'navigation/featuresConfig.json': 'Given<FeaturesDocument>',
  'navigation/menuProfileConfig.json': '{ menuItems: Given<FavoriteItem>[] }',
  'navigation/menuUIAccessConfig.json': '{ menuItems: Entry[] | Record<string, Entry> }',
}
const WORKFLOW = 'Given<WorkflowDocument>'
export const TYPED = Object.keys(TYPES)

/** The compiler's number for a name that a record has twice. */
const TWICE = 1117

const { Undefined, StringLike, NumberLike, BooleanLike } = ts.TypeFlags
const NAMES: [flag: ts.TypeFlags, kind: string][] = [
  [Undefined, ''],
  [StringLike, 'a text'],
  [NumberLike, 'a number'],
  [BooleanLike, 'true or false'],
]

function kindsOf(type: ts.Type, checker: ts.TypeChecker): string[] {
  if (type.isUnion()) return type.types.flatMap(one => kindsOf(one, checker))
  const [, kind] = NAMES.find(([flag]) => type.flags & flag) ?? []
  return [kind ?? (checker.isArrayType(type) ? 'a list' : 'a record')].filter(Boolean)
}

/** The app reads these as what they say. */
const isAsGood = (value: ts.Expression, kinds: string[]) =>
  ts.isStringLiteral(value) &&
  ((kinds.includes('true or false') && value.text === 'true') ||
    (kinds.includes('a number') && Number.isFinite(parseFloat(value.text))))

/**
 * What stands in a document as another kind of value than the app reads there, such as a text for a list: the compiler compares it with
 * the app's own types. It is given the text of each document by its path.
 */
export function wrongKinds(documents: Map<string, string>): string[] {
  const sources = new Map(
    Array.from(documents, ([path, text]) => {
      const start = `${PRELUDE}${TYPES[path] ?? WORKFLOW} = `
      return [`src/processors/${path.replaceAll('/', '.')}.ts`, { path, start, text }]
    }),
  )
  const options: ts.CompilerOptions = { strict: true, noEmit: true, types: [], lib: ['lib.es5.d.ts'] }
  const host = ts.createCompilerHost(options)
  const { getSourceFile } = host
  host.getSourceFile = (path, version) => {
    const { start, text } = sources.get(path) ?? {}
    return text ? ts.createSourceFile(path, start + text, version, true) : getSourceFile(path, version)
  }
  const program = ts.createProgram([...sources.keys()], options, host)
  const checker = program.getTypeChecker()

  const faults: string[] = []
  for (const [name, { path, start, text }] of sources) {
    const file = program.getSourceFile(name)!
    const tell = (at: number, fault: string) => {
      const line = text.slice(0, at - start.length).split('\n').length
      faults.push(`public/${path}, line ${line}: ${fault}.`)
    }
    const visit = (node: ts.Node): void => {
      // What the app has no member for stays unread.
      const type = ts.isPropertyAssignment(node) && checker.getContextualType(node.initializer)
      if (type) {
        const wanted = [...new Set(kindsOf(type, checker))]
        const [given = ''] = kindsOf(checker.getTypeAtLocation(node.initializer), checker)
        if (!wanted.includes(given) && !isAsGood(node.initializer, wanted))
          tell(node.getStart(), `${node.name.getText()} is ${given} and must be ${wanted.join(' or ')}`)
      }
      ts.forEachChild(node, visit)
    }
    visit(file)
    for (const { code, start: at = 0, messageText } of program.getSemanticDiagnostics(file)) {
      const [, missing] =
        /Property '(\w+)' is missing/.exec(ts.flattenDiagnosticMessageText(messageText, ' ')) ?? []
      if (missing) tell(at, `"${missing}" is missing`)
      if (code === TWICE) tell(at, 'this name is there already, and only the last one counts')
    }
  }
  return faults
}
