import { shallowReactive } from 'vue'

/** The busy page: it lies over the page that raised an event while its request is under way. */
export const LOADER_PAGE = '/navigation/common/resources/CorvaneLoaderPage'
const PATTERN = /^\/navigation\/([\w-]+)\/resources\/([\w-]+)$/

/**
 * The one route of the app, "/navigation/:feature/resources/:page". Only the workflow engine and the shell
 * change it: a page is never entered by an address or by the browser's history.
 */
export class PageRoute {
  /** `visit` rises with every page that opens, so that the same page can open afresh. */
  readonly current = shallowReactive({ path: '', visit: 0 })
  private page = ''

  /** Opens a page anew, also when it is the one on screen. */
  go(path: string): void {
    if (path !== LOADER_PAGE) {
      this.page = path
      this.current.visit += 1
    }
    this.show(path)
  }

  /** Goes back to a page after a failure. The page that lies under the loader is shown again as it was left. */
  goBack(path: string): void {
    if (path === this.page) this.show(path)
    else this.go(path)
  }

  private show(path: string): void {
    this.current.path = path
    history.replaceState(null, '', PATTERN.test(path) ? `#${path}` : '#')
  }
}

/** The page file that a path names, or nothing for a path outside the pattern. */
export function pageFile(path: string): string | undefined {
  const match = PATTERN.exec(path)
  return match ? `../navigation/${match[1]}/resources/${match[2]}.vue` : undefined
}
