import { toRaw } from 'vue'
import { extended, viewModels } from '@/controllers/extensions'
import type { Feature } from '@/navigation/Feature'
import { addSubjects, join, type Subject } from './subjects'
import type { ViewModel, ViewModelClass, ViewModelContext } from './ViewModel'

interface Known {
  isOfJourney: boolean
  /** Stands between the product's class and those of extensions, and takes the subjects that come later. */
  Growing: ViewModelClass
}

/** Makes the view models of the features that are here, in the order in which they came. It loads nothing. */
export class ViewModelMaker {
  private readonly known = new Map<string, Known>()
  private readonly classes = viewModels as unknown as Record<string, ViewModelClass>
  private readonly instances: Record<string, ViewModel>

  constructor(private readonly context: ViewModelContext) {
    this.instances = context.root as unknown as Record<string, ViewModel>
  }

  add({ ofRun = {}, ofJourney = {}, subjects = {} }: Feature): void {
    for (const [name, Product] of Object.entries({ ...ofRun, ...ofJourney })) {
      if (this.known.has(name)) throw new Error(`Two features bring ${name}`)
      const Growing = class extends Product {}
      this.known.set(name, { isOfJourney: name in ofJourney, Growing })
      this.classes[name] = extended(name, Growing)
      this.make(name)
    }
    for (const [name, added] of Object.entries(subjects)) {
      const { Growing } = this.known.get(name) ?? {}
      if (!Growing) throw new Error(`No feature has brought ${name} before its subjects`)
      addSubjects(Growing, added)
      this.joinLater(this.instances[name]!, added)
    }
  }

  /** What the instance has under their names is the start value of a bank's class, and holds. */
  private joinLater(instance: ViewModel, added: readonly Subject[]): void {
    const own = Object.getOwnPropertyDescriptors<object>(toRaw(instance))
    join(instance, this.context, added)
    Object.defineProperties(toRaw(instance), own)
  }

  makeAll(): void {
    for (const name of this.known.keys()) this.make(name)
  }

  makeJourney(): void {
    for (const [name, { isOfJourney }] of this.known) if (isOfJourney) this.make(name)
  }

  forget(): void {
    this.makeJourney()
    for (const name of this.known.keys()) this.instances[name]!.forget()
  }

  private make(name: string): void {
    this.instances[name] = new this.classes[name]!(this.context)
  }
}
