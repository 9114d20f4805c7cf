/*
 * Checks which problems `subjectProblems` reports when subjects of one view model claim the same
 * member, or stand in the wrong order. The small classes claim `total` as a value, field, method
 * or accessor, and each row pairs a combination with its exact messages.
 */
import { expect, it } from 'vitest'
import { createContext } from '@/createContext'
import { compose, subject, withSubjects, type Whole } from '@/viewModels/subjects'
import { ViewModel } from '@/viewModels/ViewModel'
import { subjectProblems } from './subjects'

class Value extends subject({ values: () => ({ total: 0 }) }) {}
class Field extends subject() {
  total = 0
}
class Operation extends subject() {
  protected total(): void {}
}
class Accessor extends subject() {
  get total(): number {
    return 0
  }
}
/**
 * Overrides an inherited method, which must not count as a claim: the first row expects no
 * problem.
 */
class User extends subject({ uses: [Value] }) {
  override forget(): void {}
}
class Plain extends ViewModel {
  total = 0
}

it.each<[string[], Whole]>([
  [[], class extends compose(Value, User) {}],
  [['total is claimed by both Value and Field'], class extends compose(Value, Field) {}],
  [['total is claimed by both Accessor and Value'], class extends compose(Accessor, Value) {}],
  [
    ['total is claimed by both Value and Operation'],
    withSubjects(class extends compose(Value) {}, [Operation]),
  ],
  [['total is claimed by both the view model itself and Value'], withSubjects(Plain, [Value])],
  [['User uses Value, which does not stand before it'], class extends compose(User, Value) {}],
])('finds %j, also in a view model within another', (problems, Inner) => {
  const context = createContext()
  class Outer extends ViewModel {
    inner = new Inner(context)
    again = this.inner
  }
  // `again` holds the same object as `inner`, yet each problem is expected once, under
  // `outer.inner`.
  Object.assign(context.root, { outer: new Outer(context) })
  expect([...subjectProblems(context)]).toEqual(problems.map(problem => `outer.inner: ${problem}`))
})
