import { toRaw } from 'vue'
import { ViewModel, type BaseClass, type ViewModelClass, type ViewModelContext } from './ViewModel'

export type Subject = ViewModelClass & { prototype: ViewModel; uses?: readonly Subject[] }
export type Whole = ViewModelClass & { subjects?: readonly Subject[] }

/** The members of all these subjects, side by side. */
export type Together<Subjects> = Subjects extends readonly [ViewModelClass<infer First>, ...infer Others]
  ? First & Together<Others>
  : unknown

/** A value that holds nothing at first. */
export const later = <Value>() => undefined as Value | undefined

/**
 * The base of one subject of a long view model. It begins with its `values`, and `forget` returns to them; a field of
 * its class stays as it is. It finds the members of the subjects that it `uses` on `this`, and inherits none of them.
 * It has no constructor.
 *
 * What begins as something on the root is a field with its type written out: the root's type is made from the view
 * models', so inferring it would go round in a circle.
 */
export function subject<Values extends object = object, const Used extends readonly Subject[] = []>({
  values = () => ({}) as Values,
  uses,
}: { values?: (context: ViewModelContext) => Values; uses?: Used } = {}) {
  abstract class Base extends ViewModel {
    static uses = uses

    constructor(context: ViewModelContext, whole?: ViewModel) {
      super(context, whole)
      // Defined, as fields are: assigning would throw at another subject's getter before the check could name the two.
      Object.defineProperties(toRaw(this), Object.getOwnPropertyDescriptors<object>(values(context)))
    }

    override forget(): void {
      Object.assign(this, values(this.context))
    }
  }
  return Base as unknown as BaseClass<ViewModel & Values & Together<Used>>
}

/** Puts the values of subjects on a view model. */
export function join(whole: ViewModel, context: ViewModelContext, subjects: readonly Subject[]): void {
  for (const Subject of subjects) new Subject(context, whole)
}

/** A view model with more subjects. */
export function withSubjects(Base: Whole, subjects: readonly Subject[]): Whole {
  class Composed extends Base {
    static override subjects = [...(Base.subjects ?? []), ...subjects]

    constructor(context: ViewModelContext) {
      super(context)
      join(this, context, subjects)
    }

    override forget(): void {
      super.forget()
      for (const { prototype } of subjects) prototype.forget.call(this)
    }
  }
  for (const { prototype } of subjects) {
    const { constructor: _, forget: __, ...operations } = Object.getOwnPropertyDescriptors<object>(prototype)
    Object.defineProperties(Composed.prototype, operations)
  }
  return Composed
}

/** The base of a view model that is put together from subjects. Each stands after those that it uses. */
export function compose<const Subjects extends readonly Subject[]>(...subjects: Subjects) {
  return withSubjects(ViewModel as unknown as Whole, subjects) as unknown as BaseClass<Together<Subjects>>
}

/** Gives a class that has no members of its own more subjects: its instances have their operations, those of today too. */
export function addSubjects(Growing: Whole, subjects: readonly Subject[]): void {
  const Base = withSubjects(Object.getPrototypeOf(Growing) as Whole, subjects)
  Object.setPrototypeOf(Growing, Base)
  Object.setPrototypeOf(Growing.prototype, Base.prototype as object)
}
