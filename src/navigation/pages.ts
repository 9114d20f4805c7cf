import type { Component } from 'vue'

/** Without the two that are part of the host page's frame. */
const files = import.meta.glob<{ default: Component }>([
  './*/resources/*.vue',
  '!./common/resources/CorvaneLoaderPage.vue',
  '!./common/resources/CorvaneDialogBoxPage.vue',
])

/** Loads the page of a path "/navigation/:feature/resources/:page". Every page is a small file of its own. */
export async function loadPage(path: string): Promise<Component> {
  const load = files[path.replace(/^\/navigation\//, './') + '.vue']
  if (!load) throw new Error(`No page at ${path}`)
  return (await load()).default
}
