import { readdirSync, readFileSync } from 'node:fs'
import { dirname, join } from 'node:path/posix'
import ts from 'typescript'

/** The events that a piece of the code raises, by name. */
export interface Raised {
  /** With `setEvent`, or what hands its argument to it: events of the page on screen. */
  page: Set<string>
  /** With `setGlobalEvent` or `getService`. */
  global: Set<string>
  /** Names that stand in tables or are handed to components, which raise them one way or the other. */
  named: Set<string>
  /** Paths of the operations that receive a reply. */
  callbacks: Set<string>
}

export interface Code {
  /** Every file, by its path. A bank's override stands at the path of the file that it takes the place of. */
  texts: Map<string, string>
  /** Page name → its component's path, and all markup and script that it consists of. */
  pages: Record<
    string,
    { file: string; text: string; raised: Raised; optional: Set<string>; isPartOfFrame: boolean }
  >
  /**
   * Feature → the files that run when it is there, with their texts. Those of "start" draw the first page; the rest of
   * the first script waits for "common".
   */
  features: Record<string, Map<string, string>>
  /** View models, the frame and everything else that is on no page of its own. */
  shared: Raised
  /** Every text in quotes that has the form of a literal path. */
  literalPaths: string[]
}

export const withoutComments = (text: string): string => text.replace(/\/\*[^]*?\*\/|\s\/\/ .*/g, '')

/** Whether somebody confirms a request on a page. */
export const isConfirmation = ({ pages }: Code, name: string): boolean =>
  pages[name]?.text.includes('<CorStepauth') ?? false

const RAISERS: Partial<Record<string, 'page' | 'global'>> = {
  setEvent: 'page',
  askAbout: 'page',
  askBank: 'page',
  askToChange: 'page',
  openUPIAuthDailog: 'page',
  setGlobalEvent: 'global',
  raiseUnasked: 'global',
  getService: 'global',
}
/** A bank's own features lie in a folder of the same form. */
const PAGE = /^src\/(?:extensions\/)?navigation\/\w+\/resources\/(\w+)\.vue$/
const FIRST_PAGE = 'src/navigation/dashboard/resources/RetailUserLoginPage.vue'
const FEATURE = /^(src\/(?:extensions\/)?navigation\/(\w+)\/)feature\.ts$/
const OVERRIDES = 'src/extensions/overrides/'
/** Files of the features that import them. All others are of "common", and a bank's extensions know what they do. */
const LATER = /^src\/(navigation|viewModels|components\/(?:shapes|credentials)|extensions)\//
/** What a page can consist of. Who loads pages does not consist of them. */
const OWN_PARTS = /^src\/((?:extensions\/)?navigation\/\w+\/|components\/)/
const FRAME = /^src\/(App\.vue|components\/)/
const EVENT_NAME = /^(on[A-Z]\w*|[A-Z]\w*(Click|Event))$/

/** What an attribute hands to a component: `:shown-by="event"` is `{ shownBy: event }`. */
function asProperty(attribute: string, value: string): string {
  const name = attribute.replace(/^:/, '').replace(/-(\w)/g, (_, letter: string) => letter.toUpperCase())
  return `({ ${name}: ${attribute.startsWith(':') ? value : JSON.stringify(value)} })`
}

/** The script of a file; of a component also what its template's attributes hold. */
function scriptOf(path: string, text: string): string {
  if (!path.endsWith('.vue')) return text
  const scripts = [...text.matchAll(/<script[^>]*>([^]*?)<\/script>/g)].map(([, script]) => script)
  const template = /<template>([^]*)<\/template>/.exec(text)?.[1] ?? ''
  const attributes = [...template.matchAll(/\s([:@#\w.-]+)="([^"]*)"/g)].map(([, name, value]) =>
    /^([@#]|v-)/.test(name!) ? value : asProperty(name!, value!),
  )
  return [...scripts, ...attributes].join('\n;')
}

const nameOf = (node: ts.Node | undefined) =>
  node && (ts.isPropertyAccessExpression(node) ? node.name.text : ts.isIdentifier(node) ? node.text : '')

interface Answer {
  path: string
  /** The getter that gives the operation: nothing else has it. */
  owner?: string
  answer: ts.Expression
}
/** Operation → what it can answer, with the place that says so: two view models may each have one of its name. */
type Answers = Map<string, Answer[]>

/** Walks through a file, and collects what its operations with "Event" or "PageName" in their name answer. */
function collectAnswers(
  path: string,
  file: ts.Node,
  answers: Answers,
  operation = '',
  getter?: string,
): void {
  ts.forEachChild(file, node => {
    const isNamed =
      ts.isMethodDeclaration(node) ||
      ts.isFunctionDeclaration(node) ||
      ts.isPropertyAssignment(node) ||
      ts.isPropertyDeclaration(node) ||
      ts.isVariableDeclaration(node)
    const name = (isNamed && nameOf(node.name)) || operation
    const owner = ts.isGetAccessorDeclaration(node) ? nameOf(node.name) : getter
    const answer = ts.isReturnStatement(node)
      ? node.expression
      : ts.isArrowFunction(node) && !ts.isBlock(node.body)
        ? node.body
        : undefined
    if (answer && /Event|PageName/.test(name))
      answers.set(name, [...(answers.get(name) ?? []), { path, owner, answer }])
    collectAnswers(path, node, answers, name, owner)
  })
}

/** What a call can answer: in `transfers.nextEvent()` that of "transfers", when only that has files of its own. */
function answersTo({ expression: called }: ts.CallExpression, answers: Answers): ts.Expression[] {
  const holder = ts.isPropertyAccessExpression(called) ? nameOf(called.expression) : undefined
  const all = (answers.get(nameOf(called) ?? '') ?? []).filter(({ owner }) => !owner || owner === holder)
  const own = all.filter(({ path, owner }) => holder && [owner, ...path.split(/[/.]/)].includes(holder))
  return (own.length ? own : all).map(({ answer }) => answer)
}

/** The texts that an expression can give. */
function textsOf(node: ts.Node | undefined, answers: Answers): string[] {
  if (!node) return []
  if (ts.isStringLiteralLike(node)) return [node.text]
  if (ts.isConditionalExpression(node)) {
    return [node.whenTrue, node.whenFalse].flatMap(branch => textsOf(branch, answers))
  }
  if (ts.isParenthesizedExpression(node) || ts.isNonNullExpression(node))
    return textsOf(node.expression, answers)
  if (ts.isCallExpression(node)) {
    return answersTo(node, answers).flatMap(answer => textsOf(answer, new Map()))
  }
  return []
}

const isComparison = (node: ts.Node) =>
  ts.isBinaryExpression(node) &&
  [ts.SyntaxKind.EqualsEqualsEqualsToken, ts.SyntaxKind.ExclamationEqualsEqualsToken].includes(
    node.operatorToken.kind,
  )

/** In a table it may have any form: `{ event: 'lockerChosen' }`. */
const isEventName = ({ text }: ts.StringLiteralLike, parent: ts.Node) =>
  EVENT_NAME.test(text) || (text !== '' && ts.isPropertyAssignment(parent) && nameOf(parent.name) === 'event')

function collectRaised(parent: ts.Node, answers: Answers, raised: Raised): void {
  ts.forEachChild(parent, node => {
    const way = ts.isCallExpression(node) && RAISERS[nameOf(node.expression) ?? '']
    if (way) {
      for (const entry of textsOf(node.arguments[0], answers).flatMap(text => text.split(','))) {
        const [name, callback] = entry.split('|')
        if (name) raised[way].add(name)
        if (callback) raised.callbacks.add(callback)
      }
    } else if (ts.isStringLiteralLike(node) && isEventName(node, parent) && !isComparison(parent)) {
      raised.named.add(node.text)
    }
    collectRaised(node, answers, raised)
  })
}

/** The event that shows what has become of a lost request: `useWayBack` raises it where the workflow has it. */
const SHOWN_BY = 'shownBy'

/** The events that files ask about before they offer them, by their names, in a constant or in a table. */
function optionalIn(files: ts.Node[]): string[] {
  const asked: ts.Expression[] = []
  const named: [name: string | undefined, value: ts.Expression][] = []
  const visit = (node: ts.Node): void => {
    if (ts.isCallExpression(node) && /^(isOnPage|leadsToPage|whereOn)$/.test(nameOf(node.expression) ?? ''))
      asked.push(...node.arguments)
    if ((ts.isVariableDeclaration(node) || ts.isPropertyAssignment(node)) && node.initializer) {
      named.push([nameOf(node.name), node.initializer])
      if (nameOf(node.name) === SHOWN_BY) asked.push(node.initializer)
    }
    ts.forEachChild(node, visit)
  }
  files.forEach(visit)
  const valuesOf = (name?: string) =>
    named.filter(([other]) => name && other === name).map(([, value]) => value)
  return asked.flatMap(one => [one, ...valuesOf(nameOf(one))]).flatMap(one => textsOf(one, new Map()))
}

function importsOf(path: string, text: string): string[] {
  return [...text.matchAll(/^(?:import|export) (?!type )[^'=]*?\bfrom '(@\/|\.\.?\/)([^']+)'/gm)].flatMap(
    ([, start, rest]) => {
      const target = start === '@/' ? `src/${rest}` : join(dirname(path), start!, rest!)
      return [target, `${target}.ts`]
    },
  )
}

/** The files as the app is built from them. */
function readTexts(): Code['texts'] {
  const paths = (readdirSync('src', { recursive: true }) as string[])
    .map(path => `src/${path.replaceAll('\\', '/')}`)
    .filter(path => /\.(ts|vue)$/.test(path) && !/\.(test|d)\.ts$/.test(path))
  const texts = new Map(paths.map(path => [path, readFileSync(path, 'utf8')]))
  for (const path of paths.filter(one => one.startsWith(OVERRIDES))) {
    const replaced = path.replace(OVERRIDES, 'src/')
    const own = texts.get(path)!
    // It may build on the product's.
    const isBuiltOn = own.includes(`'@/${replaced.slice('src/'.length).replace(/\.ts$/, '')}'`)
    texts.set(replaced, isBuiltOn ? `${own}\n${texts.get(replaced)}` : own)
    texts.delete(path)
  }
  return texts
}

/** Reads the app's own code, without running any of it. */
export function readCode(): Code {
  const texts = readTexts()
  const paths = [...texts.keys()]
  const hasText = (path: string) => texts.has(path)
  const scripts = new Map(
    [...texts].map(([path, text]) => [
      path,
      ts.createSourceFile(path, scriptOf(path, text), ts.ScriptTarget.Latest),
    ]),
  )
  const answers: Answers = new Map()
  for (const [path, script] of scripts) collectAnswers(path, script, answers)

  function raisedBy(files: Iterable<string>): Raised {
    const raised: Raised = { page: new Set(), global: new Set(), named: new Set(), callbacks: new Set() }
    for (const file of files) collectRaised(scripts.get(file)!, answers, raised)
    for (const name of [...raised.page, ...raised.global]) raised.named.delete(name)
    return raised
  }

  const imports = new Map([...texts].map(([path, text]) => [path, importsOf(path, text).filter(hasText)]))
  const frame = paths.filter(path => FRAME.test(path)).map(path => texts.get(path))

  /** Files, and what they import from a place, in any number of steps. */
  function partsOf(files: string[], place = /^src\//): Set<string> {
    const parts = new Set(files)
    for (const file of parts) for (const part of imports.get(file)!) if (place.test(part)) parts.add(part)
    return parts
  }
  const withTexts = (files: Iterable<string>) => new Map([...files].map(file => [file, texts.get(file)!]))

  const pages = paths.flatMap(file => {
    const name = PAGE.exec(file)?.[1]
    return name ? [{ name, file, parts: partsOf([file], OWN_PARTS) }] : []
  })
  const onPages = new Set(pages.flatMap(({ parts }) => [...parts]))
  const features = paths.flatMap(path => {
    const [, folder, feature] = FEATURE.exec(path) ?? []
    const isPart = (file: string) => file.startsWith(folder!) || (feature === 'common' && !LATER.test(file))
    return feature ? [[feature, withTexts(partsOf(paths.filter(isPart)))] as const] : []
  })
  const onNoPage = paths.filter(path => !onPages.has(path))
  /** What a page hands to a component has the same name there. */
  const optionalOn = (parts: Iterable<string>) =>
    new Set(optionalIn(Array.from(parts, part => scripts.get(part)!)))
  return {
    texts,
    features: {
      start: withTexts(partsOf([FIRST_PAGE], OWN_PARTS)),
      ...Object.fromEntries(features),
    },
    pages: Object.fromEntries(
      pages.map(({ name, file, parts }) => [
        name,
        {
          file,
          text: [...parts].map(part => texts.get(part)).join('\n'),
          raised: raisedBy(parts),
          optional: optionalOn(parts),
          isPartOfFrame: frame.some(text => text!.includes(name)),
        },
      ]),
    ),
    shared: raisedBy(onNoPage),
    literalPaths: [...texts.values()].flatMap(text =>
      [...text.matchAll(/(['"`])((?:APP|HVLMISC)(?:\.\w+)+)\1/g)].map(([, , path]) => path!),
    ),
  }
}
