import {
  isInDestructureAssignment,
  NodeTypes,
  walkIdentifiers,
  type DirectiveNode,
  type NodeTransform,
} from '@vue/compiler-core'

/** The plain names that a `v-model` or a handler writes to. */
function writtenBy({ name, exp }: DirectiveNode): string[] {
  if (!exp) return []
  if (name === 'model') return /^[\w$]+$/.exec(exp.loc.source.trim()) ?? []
  if (name !== 'on' || !exp.ast) return []
  const names: string[] = []
  walkIdentifiers(
    exp.ast,
    (id, parent, ancestors, _isReference, isLocal) => {
      const isWritten =
        (parent?.type === 'AssignmentExpression' && parent.left === id) ||
        parent?.type === 'UpdateExpression' ||
        (parent &&
          isInDestructureAssignment(parent, ancestors) &&
          (parent.type !== 'ObjectProperty' || parent.value === id))
      if (isWritten && !isLocal) names.push(id.name)
    },
    true,
  )
  return names
}

/**
 * A template reads the root scope's members by their plain names, but what it wrote to one would stay in its own
 * component. So `v-model="varTemp"` and `@click="newUser = true"` don't compile.
 */
export const refuseLostWrites: NodeTransform = (node, { bindingMetadata, identifiers, onError }) => {
  if (node.type !== NodeTypes.ELEMENT) return
  for (const prop of node.props) {
    if (prop.type !== NodeTypes.DIRECTIVE) continue
    for (const name of writtenBy(prop).filter(name => !bindingMetadata[name] && !identifiers[name])) {
      const message = `What is written to "${name}" would be lost. Write to "root.${name}", with root = useRoot().`
      onError(Object.assign(new SyntaxError(message), { code: 'LOST_WRITE', loc: prop.loc }))
    }
  }
}
