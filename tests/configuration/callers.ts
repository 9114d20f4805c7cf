import ts from 'typescript'
import type { Whole } from './checks'
import { withoutComments } from './code'

const MARK = '@forBanks'

const isOperation = (node: ts.Node): node is ts.ClassElement =>
  ts.isMethodDeclaration(node) ||
  ts.isGetAccessorDeclaration(node) ||
  (ts.isPropertyDeclaration(node) && !!node.initializer && ts.isFunctionLike(node.initializer))

/** What is handed to a library is called by that. */
const isHandedOn = ({ parent }: ts.Node) =>
  ts.isObjectLiteralExpression(parent) && ts.isCallExpression(parent.parent)

function* operationsIn(parent: ts.Node): Iterable<ts.ClassElement> {
  for (const node of parent.getChildren()) {
    if (isOperation(node) && !isHandedOn(node)) yield node
    yield* operationsIn(node)
  }
}

/**
 * Operations that only a bank's documents or extensions call say so, since whoever finds no caller would delete them.
 * A name that stands anywhere else counts as called.
 */
export function* operationsWithoutCaller({ code, documents }: Whole): Iterable<string> {
  const uses = new Map<string, number>()
  const texts = [...code.texts.values()].map(withoutComments)
  for (const [name] of [...texts, JSON.stringify(documents)].join('\n').matchAll(/\w+/g)) {
    uses.set(name, (uses.get(name) ?? 0) + 1)
  }
  for (const [path, text] of code.texts) {
    if (!path.endsWith('.ts') || path.startsWith('src/extensions/')) continue
    for (const operation of operationsIn(ts.createSourceFile(path, text, ts.ScriptTarget.Latest, true))) {
      const name = operation.name!.getText()
      if (uses.get(name) === 1 && !operation.getFullText().includes(MARK))
        yield `${name} in ${path} lacks ${MARK}`
    }
  }
}
