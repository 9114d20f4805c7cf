/*
 * Checks that a facade passes calls to the implementation bound last and changes nothing on the
 * way. `MBaaS` serves for the general rules, and `Logger` for an implementation that is reached by
 * two routes, the service and the global `logger`.
 */
import { describe, expect, it, vi } from 'vitest'
import type { MBaaSOperations } from './MBaaS'
import { MBaaS } from './MBaaS'
import { Logger } from '../logging/Logger'

/**
 * Lets a test bind just the operations it calls. One left out would answer undefined.
 */
const connection = (operations: Partial<MBaaSOperations>) => operations as MBaaSOperations

describe('a facade', () => {
  it('does nothing until an implementation is bound, and then follows the last one', () => {
    const facade = new MBaaS()
    expect(facade.isAndroidEnv()).toBeUndefined()

    facade.init(connection({ isAndroidEnv: () => true }))
    expect(facade.isAndroidEnv()).toBe(true)
    facade.init(connection({ isAndroidEnv: () => false }))
    expect(facade.isAndroidEnv()).toBe(false)
  })

  it('hands on the arguments, the answer and what is thrown, and keeps the implementation whole', async () => {
    const facade = new MBaaS()
    const implementation = {
      address: 'here',
      // Reads `this.address`, so it works only if the facade calls it as a method of the
      // implementation and not as a loose function.
      getServerUrl(onSuccess: (address: string) => void) {
        onSuccess(this.address)
      },
      invokeService: () => Promise.reject({ errorMsg: 'closed' }),
      reloadApp() {
        throw new Error('broken')
      },
    }
    facade.init(connection(implementation))
    const receive = vi.fn()
    facade.getServerUrl(receive, vi.fn())
    expect(receive).toHaveBeenCalledWith('here')
    const request = { adapter: 'Any', procedure: 'processRequest' as const, parameters: [] }
    await expect(facade.invokeService(request)).rejects.toEqual({ errorMsg: 'closed' })
    expect(() => facade.reloadApp()).toThrow('broken')
  })

  it('lets the global log and the service reach the same implementation', () => {
    const service = new Logger()
    const [info, debug, fatal] = [vi.fn(), vi.fn(), vi.fn()]
    // Logged before anything is bound. The facade keeps no queue, so this text must not turn up
    // among the calls after `init`.
    logger.info('lost')
    service.init({ info, debug, fatal })
    service.info('one')
    logger.info('two')
    logger.fatal('three')
    expect(info.mock.calls).toEqual([['one'], ['two']])
    expect(fatal).toHaveBeenCalledWith('three')
    expect(debug).not.toHaveBeenCalled()
  })
})
