import { markRaw, reactive, toRaw } from 'vue'
import type { PageEvents } from '@/controllers/PageEvents'
import type { RootScope } from '@/controllers/RootScope'
import type { Services } from '@/controllers/Services'

/** What every view model can reach. */
export interface ViewModelContext {
  readonly root: RootScope
  /** Raises page and global events, as page controls do. */
  readonly page: PageEvents
  readonly services: Services
}

/** Today at the bank, for what a view model begins with: no type can be inferred through the root. */
export const businessDay = ({ root }: ViewModelContext): Date => root.businessDay()

/**
 * The state of one feature's pages, kept on the root scope under a fixed name.
 * The instance is live from its construction on, so timers and callbacks made inside see the same object.
 */
export abstract class ViewModel {
  protected readonly context: ViewModelContext

  /** As a subject of a `whole` it makes no object of its own: its values land on that. */
  constructor(context: ViewModelContext, whole?: ViewModel) {
    this.context = markRaw(context)
    return (whole ?? reactive(this)) as this
  }

  /** Called at sign-out on the view models that live for the whole run: drop all that belongs to the customer. */
  forget(): void {}
}

export type BaseClass<Instance> = abstract new (context: ViewModelContext, whole?: ViewModel) => Instance
export type ViewModelClass<Instance = ViewModel> = new (
  context: ViewModelContext,
  whole?: ViewModel,
) => Instance

/**
 * The base of a view model that begins with the values that `fresh` makes. They are written once, and
 * `Object.assign(this, fresh(this.context))` returns to them.
 */
export function withValues<Values extends object>(fresh: (context: ViewModelContext) => Values) {
  abstract class WithValues extends ViewModel {
    constructor(context: ViewModelContext, whole?: ViewModel) {
      super(context, whole)
      Object.assign(toRaw(this), fresh(context))
    }
  }
  return WithValues as unknown as BaseClass<ViewModel & Values>
}
