import { readdirSync, readFileSync } from 'node:fs'
import { basename } from 'node:path'
import { NodeTypes, type DirectiveNode, type NodeTransform } from '@vue/compiler-core'

/** "CorInput", and each component of several fields: it takes the `model` of every one, which this build fills in. */
const FIELDS = readdirSync('src', { recursive: true, encoding: 'utf8' })
  .filter(
    file =>
      file.endsWith('.vue') && /^ {2}(\w+M|m)odel\?: string$/m.test(readFileSync(`src/${file}`, 'utf8')),
  )
  .map(file => basename(file, '.vue'))
  .concat('CorInput')

const argumentOf = (prop: DirectiveNode) =>
  prop.arg?.type === NodeTypes.SIMPLE_EXPRESSION ? prop.arg.content : undefined

/**
 * Gives `<CorInput v-model="payee.payeeModel.name">` the text `model="payee.payeeModel.name"` as well, so that one
 * expression is the binding, the control's name and the key of its error flag. In a repeated row the page passes
 * `:model` itself, with the index in it. "root.varTemp" is named "varTemp", as documents name it. What
 * `v-model:confirmation` binds is named by `confirmation-model`.
 */
export const nameFieldModels: NodeTransform = node => {
  if (node.type !== NodeTypes.ELEMENT || !FIELDS.includes(node.tag)) return
  const given = node.props.map(prop =>
    prop.type === NodeTypes.ATTRIBUTE ? prop.name : prop.name === 'bind' ? argumentOf(prop) : undefined,
  )
  for (const prop of [...node.props]) {
    if (prop.type !== NodeTypes.DIRECTIVE || prop.name !== 'model' || !prop.exp) continue
    const part = argumentOf(prop)
    const name = part ? `${part}-model` : 'model'
    if (given.includes(name)) continue
    const { loc } = prop.exp
    const content = loc.source.replace(/^root\./, '')
    node.props.push({
      type: NodeTypes.ATTRIBUTE,
      name,
      nameLoc: loc,
      value: { type: NodeTypes.TEXT, content, loc },
      loc,
    })
  }
}
