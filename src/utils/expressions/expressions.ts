/**
 * Expressions from documents: a dotted path with index steps that starts at a member of a scope
 * (`payee.payees[2].name`), a literal (`5`, `'text'`, `true`, `null`), or an operation with such arguments
 * (`cm.stopCheques.getServiceInputFor('REASON_CODE')`). They are looked up, never run as code.
 */
type Step = string | number
type Target = Record<Step, unknown>

/** In place of a step, arguments call the operation that was found. */
type Expression = { literal: unknown } | { steps: readonly (Step | readonly Expression[])[] }
type Path = { steps: readonly Step[] }

const NAME = /^[A-Za-z_$][\w$]*/
const LITERAL = /^(?:'((?:[^'\\]|\\.)*)'|"((?:[^"\\]|\\.)*)"|([+-]?(?:\d+\.?\d*|\.\d+)))/
const STEP = /^\s*(?:\.\s*([A-Za-z_$][\w$]*)|\[\s*(?:(\d+)|'([^']*)'|"([^"]*)")\s*\])/
const LITERALS = new Map<Step, unknown>([
  ['true', true],
  ['false', false],
  ['null', null],
  ['undefined', undefined],
])
/** Nothing that leads from a value to what all values share. */
const FORBIDDEN = /^(__.*__|constructor|prototype)$/

const parsed = new Map<string, Expression | undefined>()

function parse(text: string): Expression | undefined {
  if (!parsed.has(text)) {
    const [expression, rest] = readExpression(text) ?? []
    parsed.set(text, rest ? undefined : expression)
  }
  return parsed.get(text)
}

/** The expression with which a text begins, and what follows it. */
export function readExpression(text: string): [expression: Expression, rest: string] | undefined {
  let rest = text.trimStart()
  const literal = LITERAL.exec(rest)
  if (literal) {
    const [all, single, double = '', number] = literal
    const value = number === undefined ? (single ?? double).replace(/\\(['"\\])/g, '$1') : Number(number)
    return [{ literal: value }, rest.slice(all.length).trimStart()]
  }

  const steps: (Step | Expression[])[] = []
  let next = NAME.exec(rest)
  while (next) {
    const [all, name = all, index, single, double] = next
    const step = index === undefined ? (single ?? double ?? name) : Number(index)
    if (FORBIDDEN.test(String(step))) return undefined
    steps.push(step)
    rest = rest.slice(all.length).trimStart()
    while (rest.startsWith('(')) {
      const list = readArguments(rest.slice(1).trimStart())
      if (!list) return undefined
      steps.push(list[0])
      rest = list[1]
    }
    next = STEP.exec(rest)
  }
  const [first, second] = steps
  if (first === undefined) return undefined
  const isLiteral = second === undefined && LITERALS.has(first as Step)
  return [isLiteral ? { literal: LITERALS.get(first as Step) } : { steps }, rest]
}

function readArguments(text: string): [given: Expression[], rest: string] | undefined {
  const given: Expression[] = []
  let rest = text
  while (!rest.startsWith(')')) {
    const one = readExpression(given.length ? rest.slice(1) : rest)
    if (!one || !/^[,)]/.test(one[1])) return undefined
    given.push(one[0])
    rest = one[1]
  }
  return [given, rest.slice(1).trimStart()]
}

const isPath = (expression: Expression | undefined): expression is Path =>
  expression !== undefined &&
  'steps' in expression &&
  !expression.steps.some(step => typeof step === 'object')

/** The steps of a path, or nothing when the text is no path. */
export function pathSteps(text: string): readonly Step[] | undefined {
  const expression = parse(text)
  return isPath(expression) ? expression.steps : undefined
}

/** The paths that an expression names: its own up to the first call, and those of its arguments. */
export function pathsIn(expression: Expression | undefined): Step[][] {
  if (!expression || 'literal' in expression) return []
  const { steps } = expression
  const firstCall = steps.findIndex(step => typeof step === 'object')
  const own = (firstCall < 0 ? steps : steps.slice(0, firstCall)) as Step[]
  const given = steps.flatMap(step => (typeof step === 'object' ? step : []))
  return [own, ...given.flatMap(pathsIn)]
}

function member(holder: unknown, step: Step): unknown {
  return holder === null || holder === undefined ? undefined : (holder as Target)[step]
}

function valueOf(scope: object, expression: Expression): unknown {
  if ('literal' in expression) return expression.literal
  let holder: unknown
  let value: unknown = scope
  for (const step of expression.steps) {
    if (typeof step === 'object') {
      const given = step.map(one => valueOf(scope, one))
      value = typeof value === 'function' ? value.apply(holder, given) : undefined
    } else {
      holder = value
      value = member(holder, step)
    }
  }
  return value
}

/** The value that an expression names. A step that finds nothing, and a text that is no expression, give none. */
export function evaluate(scope: object, text: unknown): unknown {
  const expression = typeof text === 'string' ? parse(text) : undefined
  return expression && valueOf(scope, expression)
}

/** Sets the value at the end of a path. The records on the way must exist. */
export function assign(scope: object, path: string, value: unknown): void {
  const steps = pathSteps(path)
  const holder = steps?.slice(0, -1).reduce(member, scope as unknown)
  if (!steps || typeof holder !== 'object' || holder === null)
    throw new Error(`No place for a value: ${path}`)
  ;(holder as Target)[steps.at(-1)!] = value
}

/** Calls the operation at the end of a path on the object that holds it. Answers nothing when there is none. */
export function call(scope: object, path: string, ...args: unknown[]): unknown {
  const steps = pathSteps(path)
  const holder = steps?.slice(0, -1).reduce(member, scope as unknown)
  const operation = steps && member(holder, steps.at(-1)!)
  return typeof operation === 'function' ? operation.apply(holder, args) : undefined
}
