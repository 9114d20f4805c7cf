/*
 * Compiles one-line templates with refuseLostWrites among the transforms, and checks which writes
 * stop them. The script binds only root and own, so a bare varTemp or newUser is a name that the
 * component doesn't know.
 */
import { expect, it } from 'vitest'
import { compileScript, parse } from 'vue/compiler-sfc'
import { refuseLostWrites } from './refuseLostWrites'

function compile(template: string) {
  const { descriptor } = parse(
    `<script setup>const root = useRoot(), own = ref()</script><template>${template}</template>`,
  )
  const templateOptions = { compilerOptions: { nodeTransforms: [refuseLostWrites] } }
  // Only with inlineTemplate does compileScript compile the template as well, with the script's
  // bindings at hand; otherwise the transform wouldn't run.
  return compileScript(descriptor, { id: 'page', inlineTemplate: true, templateOptions })
}

it.each([
  ['<input v-model="varTemp">', 'varTemp'],
  ['<Field v-model:search="varTemp" />', 'varTemp'],
  ['<a @click="newUser = true" />', 'newUser'],
  ['<a @click="own = 1; noOfRetries++" />', 'noOfRetries'],
  ['<a @click="() => { varTemp ||= own }" />', 'varTemp'],
  ['<a @click="[own, varTemp] = $event" />', 'varTemp'],
])('%s does not compile', (template, name) => {
  expect(() => compile(template)).toThrow(`"root.${name}"`)
})

// Reading a plain name is fine, and so is writing to a handler's own parameter, such as typed.
it.each([
  '<input v-model="root.varTemp"><input v-model="fields.userName"><input v-model="own">',
  '<a @click="root.newUser = newUser" /><a @click="own = varTemp" /><a @click="toggleLeftMenu" />',
  '<a @click="typed => { typed = varTemp; payee.searchText = typed }" />',
])('%s compiles', template => {
  expect(() => compile(template)).not.toThrow()
})
