import { assign, call, evaluate, pathSteps, readExpression } from './expressions'

/** What a document has done: an expression, whose value may go to the end of a path. */
export interface Action {
  target?: string
  value: string
}

/** The actions of a document, such as `payee.reset(); payee.kind = 'SELF'`. Nothing when one of them can't be read. */
export function readActions(text: unknown): Action[] | undefined {
  if (typeof text !== 'string') return undefined
  const actions: Action[] = []
  let rest = text
  /** Takes the next expression off the text. */
  const take = (): string | undefined => {
    const after = readExpression(rest)?.[1]
    if (after === undefined) return undefined
    const taken = rest.slice(0, rest.length - after.length).trim()
    rest = after
    return taken
  }
  while ((rest = rest.replace(/^[\s;]+/, ''))) {
    let value = take()
    let target: string | undefined
    if (value && /^=(?!=)/.test(rest)) {
      if (!pathSteps(value)) return undefined
      rest = rest.slice(1)
      target = value
      value = take()
    }
    if (!value || !/^(;|$)/.test(rest)) return undefined
    actions.push({ target, value })
  }
  return actions
}

/**
 * Carries out the actions of a document, one after the other, and answers what came of the last. The brackets of an
 * operation without arguments may be left out.
 */
export function carryOut(scope: object, text: unknown): unknown {
  let outcome: unknown
  for (const { target, value } of readActions(text) ?? []) {
    outcome = evaluate(scope, value)
    if (target) setValue(scope, target, outcome)
    else if (typeof outcome === 'function' && pathSteps(value)) outcome = call(scope, value)
  }
  return outcome
}

/** Like a step that finds nothing, a place that isn't there takes nothing. */
function setValue(scope: object, path: string, value: unknown): void {
  try {
    assign(scope, path, value)
  } catch {
    // The actions after it go on.
  }
}
