import { readdirSync, readFileSync } from 'node:fs'
import { basename } from 'node:path'
import {
  ElementTypes,
  NodeTypes,
  type DirectiveNode,
  type ElementNode,
  type NodeTransform,
} from '@vue/compiler-core'

const componentFiles = () =>
  readdirSync('src', { recursive: true, encoding: 'utf8' }).filter(file => file.endsWith('.vue'))
let files = componentFiles()

/** A component that is made of fields takes the `model` of each, which this build fills in. */
function takesModels(name: string): boolean {
  if (name === 'CorInput') return true
  const ofThisName = () => files.filter(file => basename(file, '.vue') === name)
  // Somebody may just have written it.
  if (!ofThisName().length) files = componentFiles()
  // A bank's own may have the name of another.
  return ofThisName().some(file => /\b(\w+M|m)odel\?: string\b/.test(readFileSync(`src/${file}`, 'utf8')))
}

const modelsOf = ({ props }: ElementNode) =>
  props.filter(prop => prop.type === NodeTypes.DIRECTIVE).filter(prop => prop.name === 'model')

const argumentOf = (prop: DirectiveNode) =>
  prop.arg?.type === NodeTypes.SIMPLE_EXPRESSION ? prop.arg.content : undefined

/**
 * Gives `<CorInput v-model="payee.payeeModel.name">` the text `model="payee.payeeModel.name"` as well, so that one
 * expression is the binding, the control's name and the key of its error flag. In a repeated row the page passes
 * `:model` itself, with the index in it. "root.varTemp" is named "varTemp", as documents name it. What
 * `v-model:confirmation` binds is named by `confirmation-model`.
 */
export const nameFieldModels: NodeTransform = node => {
  if (node.type !== NodeTypes.ELEMENT || node.tagType !== ElementTypes.COMPONENT) return
  const models = modelsOf(node)
  if (!models.length || !takesModels(node.tag)) return
  const given = node.props.map(prop =>
    prop.type === NodeTypes.ATTRIBUTE ? prop.name : prop.name === 'bind' ? argumentOf(prop) : undefined,
  )
  for (const prop of models) {
    if (!prop.exp) continue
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
