import { shallowReactive, type Component } from 'vue'
import type { Kind } from './kinds'
import TextControl from './TextControl.vue'

/** What draws each sort of field in the material style. The first page has these; `addRichControls` brings the rest. */
export const controls = shallowReactive<Partial<Record<NonNullable<Kind['control']> | 'text', Component>>>({
  text: TextControl,
  textarea: TextControl,
  label: TextControl,
})
