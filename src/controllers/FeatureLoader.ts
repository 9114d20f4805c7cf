import { shallowReactive, type Component } from 'vue'
import { whenIdle } from '@/components/whenIdle'
import type { Feature, FeatureList, FeatureName, PageModule } from '@/navigation/Feature'
import type { EventFacts } from '@/processors/workflow'
import { importAnew } from '@/utils/documents/importAnew'
import { loadStyles } from '@/utils/documents/loadStyles'
import { once } from '@/utils/documents/once'
import { pathsIn, readExpression } from '@/utils/expressions/expressions'
import { ViewModelMaker } from '@/viewModels/lifecycle'
import { ViewModel, type ViewModelContext } from '@/viewModels/ViewModel'
import { when } from './when'

type PageLoad = Feature['pages'][string]

/** Fetches features when they are needed, and puts what they bring on the root scope. There it stays for the run. */
export class FeatureLoader {
  private readonly viewModels: ViewModelMaker
  private readonly installed = new Map<FeatureName | 'start', Feature>()
  private readonly fetches = new Map<FeatureName, Promise<Feature>>()
  private readonly pages = new Map<string, Promise<unknown>>()
  private readonly loaded = shallowReactive(new Set<FeatureName>())

  /** All features, in the order in which an idle phone fetches them. */
  readonly names: readonly FeatureName[]

  constructor(
    private readonly context: ViewModelContext,
    private readonly list: FeatureList,
  ) {
    this.viewModels = new ViewModelMaker(context)
    this.names = Object.keys(list.features) as FeatureName[]
  }

  /** At every start-up. The view models that are here are made anew, and each feature will prepare itself again. */
  init(): void {
    this.fetches.clear()
    this.loaded.clear()
    this.viewModels.makeAll()
    this.install('start', this.list.start)
  }

  /** Resolves when a feature can be reached by its names, with those that it uses. Can be tried again. */
  async loadFeature(name: FeatureName): Promise<void> {
    if (this.isLoaded(name)) return
    const needed = new Map<FeatureName, Promise<Feature>>()
    const gather = async (one: FeatureName): Promise<unknown> => {
      if (needed.has(one)) return
      const fetching = this.fetch(one)
      needed.set(one, fetching)
      const { uses = [] } = await fetching
      return Promise.all(uses.map(gather))
    }
    await Promise.all([gather('common'), gather(name)])

    const names = this.names.filter(one => needed.has(one))
    const fetched = await Promise.all(names.map(one => needed.get(one)!))
    // In one step: features that use each other are never seen apart.
    names.forEach((one, at) => this.install(one, fetched[at]!))
    // When the app has started anew meanwhile, they have yet to prepare themselves for that.
    for (const one of names) if (this.fetches.get(one) === needed.get(one)) this.loaded.add(one)
  }

  loadAll(): Promise<unknown> {
    return Promise.all(this.names.map(name => this.loadFeature(name)))
  }

  /** One feature after the other, leaving the phone to the customer in between. Whoever needs one that failed asks again. */
  async loadAhead(): Promise<void> {
    for (const name of this.names) {
      if (this.isLoaded(name)) continue
      await this.loadFeature(name).catch(() => undefined)
      await new Promise<void>(whenIdle)
    }
  }

  /** The page of a route "/navigation/:feature/resources/:page", when its feature is here too. */
  async loadPage(path: string): Promise<Component> {
    let load: PageLoad | undefined
    for (const name of this.context.services.PageProcessor.getNamesAt(path)) {
      load ??= await this.findPage(name, this.featureOf(path))
    }
    if (!load) throw new Error(`No page at ${path}`)
    // Even a module that is here costs an `import()` a task, in which the loader would be drawn.
    const page = await once(this.pages, path, () => importAnew(load))
    return (page as PageModule).default
  }

  /** For pages that the customer may want next, by their names. */
  loadPagesAhead(pageNames: readonly string[]): void {
    for (const name of pageNames) {
      const path = this.context.services.PageProcessor.getPage(name)?.templateUrl
      if (path) this.loadPage(path).catch(() => undefined)
    }
  }

  /** The feature in whose folder a page or a workflow lies. What a bank keeps in a folder of its own is common. */
  featureOf(path: string): FeatureName {
    const folder = /navigation\/([^/]+)\//.exec(path)?.[1]
    return this.names.find(name => name === folder) ?? 'common'
  }

  isLoaded(name: FeatureName): boolean {
    return this.loaded.has(name)
  }

  isComplete(): boolean {
    return this.loaded.size === this.names.length
  }

  /** Runs an action now, or as soon as somebody has loaded the feature. */
  whenLoaded(name: FeatureName, action: () => void): void {
    when(() => this.isLoaded(name), action)
  }

  /** Whether a document's expression, call or list of fields may name something that a feature is still to bring. */
  mayBring(text: string): boolean {
    if (this.isComplete()) return false
    const { root } = this.context
    const [expression] = readExpression(text) ?? []
    return pathsIn(expression).some(([name = '', member = '']) => {
      if (!(name in root)) return true
      const held: unknown = Reflect.get(root, name)
      return held instanceof ViewModel && member !== '' && !(member in held)
    })
  }

  /** What the app knows of an event of its own pages. */
  factsOf(page: string, eventName: string): EventFacts {
    const { PageProcessor } = this.context.services
    const names = PageProcessor.getNamesAt(PageProcessor.getPage(page)?.templateUrl ?? page)
    const known = [...this.installed.values()].flatMap(({ events }) => names.map(name => events?.[name]))
    return known.find(events => events?.[eventName])?.[eventName] ?? {}
  }

  /** The view models of a journey made anew; those of the whole run stay. */
  newJourney(): void {
    this.viewModels.makeJourney()
  }

  /** At sign-out. */
  forget(): void {
    this.viewModels.forget()
  }

  /** A page is known by its name: a bank's documents may keep those of many features in one folder. */
  private async findPage(name: string, feature: FeatureName): Promise<PageLoad | undefined> {
    const file = `./resources/${name}.vue`
    const first = this.list.start.pages[file]
    if (first) return first
    await this.loadFeature(feature)
    const near = this.installed.get(feature)?.pages[file]
    if (near) return near
    const { featureWith } = await importAnew(() => import('@/navigation/featureWith'))
    const other = featureWith(name)
    if (!other) return undefined
    await this.loadFeature(other)
    return this.installed.get(other)?.pages[file]
  }

  private fetch(name: FeatureName): Promise<Feature> {
    const { FeatureProcessor, Logger } = this.context.services
    return once(this.fetches, name, async () => {
      try {
        const [{ default: feature }] = await Promise.all([
          importAnew(this.list.features[name]),
          FeatureProcessor.readWorkflows(file => this.featureOf(file) === name),
          loadStyles(),
        ])
        await feature.prepare?.(this.context)
        return feature
      } catch (failure) {
        Logger.fatal(`The feature ${name} could not be loaded: ${(failure as Error).message}`)
        throw failure
      }
    })
  }

  private install(name: FeatureName | 'start', feature: Feature): void {
    if (this.installed.has(name)) return
    const root: object = this.context.root
    // An operation that an extension has set already stays.
    const operations = Object.entries(feature.operations?.(this.context) ?? {})
    Object.assign(root, Object.fromEntries(operations.filter(([operation]) => !(operation in root))))
    this.viewModels.add(feature)
    this.installed.set(name, feature)
  }
}
