/*
 * Looks up texts in one shared scope and compares what they name, then tries writing to a path and
 * calling an operation. Refused texts and steps that find nothing both give undefined, so the
 * table doesn't tell them apart. The scope isn't rebuilt between tests: `counter.add` changes it,
 * and therefore runs after the table.
 */
import { describe, expect, it } from 'vitest'
import { assign, call, evaluate } from './expressions'

const scope = {
  payee: { names: ['Ada', 'Bo'], count: 2, greet: (word: string) => `${word}!` },
  counter: {
    value: 1,
    // Starts from `this.value`, so `counter.sum(payee.count, 5)` gives 1 + 2 + 5 = 8 only when
    // called on `counter` itself.
    sum(...numbers: number[]) {
      return numbers.reduce((sum, n) => sum + n, this.value)
    },
    add(n: number) {
      return (this.value += n)
    },
  },
}

describe('expressions', () => {
  it.each([
    ['payee.names[1]', 'Bo'],
    [' payee.count ', 2],
    ["payee['count']", 2],
    ['payee.missing.further', undefined],
    ['nobody', undefined],
    ['5', 5],
    ['-0.5', -0.5],
    ["'SMS_OTP'", 'SMS_OTP'],
    ['false', false],
    ['null', null],
    ['payee.names[1', undefined],
    ['payee.greet("x")', 'x!'],
    ['payee.greet("x"); alert(1)', undefined],
    ['payee.greet( payee.names[1] )', 'Bo!'],
    ['counter.sum(payee.count, 5)', 8],
    [`payee.greet('a, (b)')`, 'a, (b)!'],
    [String.raw`payee.greet('it\'s')`, "it's!"],
    ['payee.greet(payee.greet("x")).length', 3],
    ['counter.sum(1 2)', undefined],
    ['payee.nothing()', undefined],
    ["payee.__lookupGetter__('__proto__')", undefined],
    ['payee.constructor("x")', undefined],
    ['', undefined],
    [7, undefined],
    ['payee.constructor', undefined],
    ['payee["__proto__"]', undefined],
  ])('%s names %s', (expression, value) => {
    expect(evaluate(scope, expression)).toEqual(value)
  })

  it('assigns at the end of a path and refuses a path without a holder', () => {
    const target = { a: { b: [{ c: 1 }] } }
    assign(target, 'a.b[0].c', 2)
    expect(target.a.b[0]!.c).toBe(2)
    // `a.x` is undefined, so nothing can hold `c`; missing records are not created.
    expect(() => assign(target, 'a.x.c', 2)).toThrow('a.x.c')
    // A forbidden name makes the whole path unreadable, so it throws before anything is written.
    expect(() => assign(target, '__proto__.polluted', 2)).toThrow()
    expect(({} as Record<string, unknown>).polluted).toBeUndefined()
  })

  it('calls an operation on its own object and ignores what is none', () => {
    // 1 + 4 = 5, and the shared counter keeps that value.
    expect(call(scope, 'counter.add', 4)).toBe(5)
    expect(call(scope, 'payee.count')).toBeUndefined()
  })
})
