import type { Component } from 'vue'

/** Without the two that are part of the host page's frame. */
const files = import.meta.glob<{ default: Component }>([
  './*/resources/*.vue',
  '!./common/resources/CorvaneLoaderPage.vue',
  '!./common/resources/CorvaneDialogBoxPage.vue',
])

const pages = new Map<string, Promise<Component>>()

async function load(path: string): Promise<Component> {
  const file = files[path.replace(/^\/navigation\//, './') + '.vue']
  if (!file) throw new Error(`No page at ${path}`)
  return (await file()).default
}

/** Loads the page of a path "/navigation/:feature/resources/:page" once. Every page is a small file of its own. */
export function loadPage(path: string): Promise<Component> {
  const page = pages.get(path) ?? load(path)
  pages.set(path, page)
  page.catch(() => pages.delete(path))
  return page
}
