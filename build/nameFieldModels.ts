import { NodeTypes, type NodeTransform } from '@vue/compiler-core'

const FIELDS = ['CorInput', 'AccountChoice']

/**
 * Gives `<CorInput v-model="payee.payeeModel.name">` the text `model="payee.payeeModel.name"` as well, so that one
 * expression is the binding, the control's name and the key of its error flag. In a repeated row the page passes
 * `:model` itself, with the index in it. "root.varTemp" is named "varTemp", as documents name it.
 */
export const nameFieldModels: NodeTransform = node => {
  if (node.type !== NodeTypes.ELEMENT || !FIELDS.includes(node.tag)) return
  const named = node.props.some(prop =>
    prop.type === NodeTypes.ATTRIBUTE
      ? prop.name === 'model'
      : prop.name === 'bind' &&
        prop.arg?.type === NodeTypes.SIMPLE_EXPRESSION &&
        prop.arg.content === 'model',
  )
  const bound = node.props.find(prop => prop.type === NodeTypes.DIRECTIVE && prop.name === 'model')
  if (named || bound?.type !== NodeTypes.DIRECTIVE || !bound.exp) return
  const { loc } = bound.exp
  node.props.push({
    type: NodeTypes.ATTRIBUTE,
    name: 'model',
    nameLoc: loc,
    value: { type: NodeTypes.TEXT, content: loc.source.replace(/^root\./, ''), loc },
    loc,
  })
}
