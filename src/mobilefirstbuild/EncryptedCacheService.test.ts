import 'fake-indexeddb/auto'
import { expect, it } from 'vitest'
import { Cache } from '../../simulator/mobilefirst/client/Cache'
import { EncryptedCacheService } from './EncryptedCacheService'

it('keeps texts from one run to the next while it is open, and tells what goes wrong', async () => {
  const log: string[] = []
  const write = (line: string) => void log.push(line)
  const services = { Logger: { info: write, fatal: write } } as never
  const startApp = () => new EncryptedCacheService(services, { encryptedCache: new Cache() })

  const first = startApp()
  await expect(first.readCache('branch')).rejects.toThrow('closed')
  first.openCache()
  await first.writeCache('branch', 'Palakkad')
  await first.writeCache('branch', 'Ottapalam')
  await first.writeCache('floor', '2')
  await first.removeCache('floor')
  first.closeCache()

  const second = startApp()
  second.openCache()
  expect([await second.readCache('branch'), await second.readCache('floor')]).toEqual(['Ottapalam', null])
  second.destoryCache()
  expect(await second.readCache('branch')).toBeNull()

  second.onErrorHandler('NO EOC')
  expect(log).toEqual([
    'AN ERROR HAS OCCURED. STATUS :: The document store is closed',
    'Cache opened successfully',
    'Cache opened successfully',
    'ERROR: NO EOC',
  ])
})
