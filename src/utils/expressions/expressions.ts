/**
 * Expressions from documents: a dotted path with index steps that starts at a member of a scope
 * (`payee.payees[2].name`), a literal (`5`, `'text'`, `true`, `null`), or an operation with such arguments
 * (`cm.stopCheques.getServiceInputFor('REASON_CODE')`). They are looked up, never run as code.
 */
type Step = string | number
type Target = Record<Step, unknown>

const NAME = /^[A-Za-z_$][\w$]*/
const INDEX = /^\[\s*(?:(\d+)|'([^']*)'|"([^"]*)")\s*\]/
const NUMBER = /^[+-]?(?:\d+\.?\d*|\.\d+)$/
const QUOTED = /^'([^']*)'$|^"([^"]*)"$/
const CALL = /^([^(]+)\(([^()]*)\)$/
const LITERALS = new Map<string, unknown>([
  ['true', true],
  ['false', false],
  ['null', null],
  ['undefined', undefined],
])
const FORBIDDEN = new Set<Step>(['__proto__', 'constructor', 'prototype'])

const parsed = new Map<string, readonly Step[] | undefined>()

/** The steps of a path, or nothing when the text is no path. */
export function pathSteps(expression: string): readonly Step[] | undefined {
  if (!parsed.has(expression)) parsed.set(expression, parsePath(expression.trim()))
  return parsed.get(expression)
}

function parsePath(text: string): readonly Step[] | undefined {
  const first = NAME.exec(text)
  if (!first) return undefined
  const steps: Step[] = [first[0]]
  let rest = text.slice(first[0].length)
  while (rest) {
    const index = INDEX.exec(rest)
    const name = rest.startsWith('.') ? NAME.exec(rest.slice(1)) : null
    if (index) {
      steps.push(index[1] === undefined ? (index[2] ?? index[3] ?? '') : Number(index[1]))
      rest = rest.slice(index[0].length)
    } else if (name) {
      steps.push(name[0])
      rest = rest.slice(name[0].length + 1)
    } else return undefined
  }
  return steps.some(step => FORBIDDEN.has(step)) ? undefined : steps
}

function member(holder: unknown, step: Step): unknown {
  return holder === null || holder === undefined ? undefined : (holder as Target)[step]
}

/** The value that an expression names. A step that finds nothing, and a text that is no expression, give none. */
export function evaluate(scope: object, expression: unknown): unknown {
  if (typeof expression !== 'string') return undefined
  const text = expression.trim()
  if (LITERALS.has(text)) return LITERALS.get(text)
  if (NUMBER.test(text)) return Number(text)
  const quoted = QUOTED.exec(text)
  if (quoted) return quoted[1] ?? quoted[2]
  const [, operation, args = ''] = CALL.exec(text) ?? []
  if (operation) return call(scope, operation, ...args.split(',').map(one => evaluate(scope, one)))
  return pathSteps(text)?.reduce(member, scope as unknown)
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
