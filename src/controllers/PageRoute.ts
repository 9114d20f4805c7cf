import { shallowReactive } from 'vue'
import { settling } from '@/components/frame/settling'
import type { EngineReply } from '@/utils/connection/messages'

/** The busy page: it lies over the page that raised an event while its request is under way. */
export const LOADER_PAGE = '/navigation/common/resources/CorvaneLoaderPage'

/**
 * The one route of the app, "/navigation/:feature/resources/:page". Only the workflow engine and the shell
 * change it: a page is never entered by an address or by the browser's history.
 */
export class PageRoute {
  /**
   * `path` is what the customer sees. `page` is the page itself, also while the loader lies over it;
   * `visit` rises whenever one opens, so that the same page can open afresh. `isOpening` lasts until it is drawn.
   * `whyFailed` is what the customer was told when a request has failed and led here. Where a global event has asked for this
   * very page then, `askedBy` names it.
   */
  readonly current = shallowReactive({
    path: '',
    page: '',
    visit: 0,
    isOpening: false,
    whyFailed: '',
    askedBy: '',
  })
  /**
   * The page that waits as it is while a challenge or a question is answered, and who gets the last reply when it is back.
   * Without anybody who does, the page has asked to go on to another, or whether to log out: it comes back only after a
   * refusal, or a "No".
   */
  aside?: { page: string; visit: number; reply?: EngineReply; comeBack?(reply?: EngineReply): void }
  readonly settling = settling
  private visits = 0

  /** Whether the page of a visit is a form that waits to be left, or to come back after a refusal. */
  isForm(visit: number): boolean {
    return this.aside?.visit === visit && !this.aside.comeBack
  }

  /** Gives the question whether the page of now is still the one on screen. */
  stays(): () => boolean {
    const { visit } = this.current
    return () => this.current.visit === visit
  }

  /** Opens a page anew, also when it is the one on screen. */
  go(path: string): void {
    const { aside } = this
    const isBack = aside?.page === path
    if (path !== LOADER_PAGE) {
      this.current.page = path
      this.current.whyFailed = this.current.askedBy = ''
      this.current.visit = isBack ? aside.visit : (this.visits += 1)
    }
    this.current.path = path
    if (!isBack) return
    this.aside = undefined
    aside.comeBack?.(aside.reply)
  }

  /** Goes back to a page after a failure. The page that lies under the loader is shown again as it was left. */
  goBack(path: string): void {
    if (path === this.current.page) this.current.path = path
    else this.go(path)
  }

  /** Takes the page away, and one that waits aside: nothing of them is on screen until the next one opens. */
  clear(): void {
    this.aside = undefined
    this.current.page = ''
  }

  /** Opens the page on screen anew. */
  reload(): void {
    const { page, whyFailed, askedBy } = this.current
    this.go(page)
    Object.assign(this.current, { whyFailed, askedBy })
  }
}
