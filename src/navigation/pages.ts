import type { Component } from 'vue'
import { importAnew } from '@/utils/documents/importAnew'
import RetailUserLoginPage from './dashboard/resources/RetailUserLoginPage.vue'

/** The page with which the app opens comes with the first script. */
const START = '/navigation/dashboard/resources/RetailUserLoginPage'

/** Every other page is a small file of its own. What the frame shows over a page is no page here. */
const files = {
  ...import.meta.glob<{ default: Component }>([
    './*/resources/*.vue',
    '!./common/**',
    '!./dashboard/resources/RetailUserLoginPage.vue',
  ]),
  ...import.meta.glob<{ default: Component }>([
    './common/resources/CorvaneConfirmationPage.vue',
    './common/resources/CorvaneFeedBackPage.vue',
    './common/resources/CorvaneTimeLine.vue',
    './common/resources/CorvaneLocation*Page.vue',
    './common/resources/CorvaneWorkFlowApprovalInput.vue',
  ]),
}

const pages = new Map<string, Promise<Component>>([[START, Promise.resolve(RetailUserLoginPage)]])

async function load(path: string): Promise<Component> {
  const file = files[path.replace(/^\/navigation\//, './') + '.vue']
  if (!file) throw new Error(`No page at ${path}`)
  return (await importAnew(file)).default
}

/** Loads the page of a path "/navigation/:feature/resources/:page" once. */
export function loadPage(path: string): Promise<Component> {
  const page = pages.get(path) ?? load(path)
  pages.set(path, page)
  page.catch(() => pages.delete(path))
  return page
}
