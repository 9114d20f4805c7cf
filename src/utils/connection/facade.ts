type Operation = (...args: unknown[]) => unknown

/** Stands in for an operation until an implementation is bound. */
export const nothing = () => undefined

/**
 * Makes a facade: each call goes to the implementation that was bound last and answers what that answers.
 * Before the first one is bound the given operations serve, which do nothing.
 */
export function facadeOf<Operations extends object>(unbound: Record<keyof Operations, typeof nothing>) {
  class Facade {
    private implementation: Record<string, Operation | undefined> = unbound

    init(implementation: Operations): void {
      this.implementation = implementation as Record<string, Operation | undefined>
    }

    static forward(name: string): Operation {
      return function (this: Facade, ...args) {
        return this.implementation[name]?.(...args)
      }
    }
  }
  for (const name of Object.keys(unbound)) {
    Object.assign(Facade.prototype, { [name]: Facade.forward(name) })
  }
  return Facade as unknown as new () => Operations & { init(implementation: Operations): void }
}
