import { NodeTypes, type NodeTransform } from '@vue/compiler-core'

/** `<i>home</i>` draws an icon: a screen reader must not read its name out. */
export const hideIcons: NodeTransform = node => {
  if (node.type !== NodeTypes.ELEMENT || node.tag !== 'i') return
  const { loc } = node
  node.props.push({
    type: NodeTypes.ATTRIBUTE,
    name: 'aria-hidden',
    nameLoc: loc,
    value: { type: NodeTypes.TEXT, content: 'true', loc },
    loc,
  })
}
