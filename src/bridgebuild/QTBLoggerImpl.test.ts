/*
 * Checks that logged lines reach the console only after the caller has finished, each once and in
 * order, and that a line logged after one batch was written starts another.
 */
import { expect, it, vi } from 'vitest'
import { QTBLoggerImpl } from './QTBLoggerImpl'

it('writes every line once and in order, when the page is drawn', async () => {
  const console = vi.spyOn(globalThis.console, 'log').mockImplementation(() => {})
  const written = () => console.mock.calls.flat()
  const logger = new QTBLoggerImpl()

  logger.fatal('The start begins')
  logger.info('The texts are here')
  expect(written()).toEqual([])
  await expect.poll(written).toEqual(['The start begins', 'The texts are here'])

  logger.debug('A page opens')
  await expect.poll(written).toEqual(['The start begins', 'The texts are here', 'A page opens'])
})
