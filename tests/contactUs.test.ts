/*
 * Opens the bank's contact page without signing in, checks its links and manual, and opens it once
 * more offline; then looks up the regional numbers as a signed-in customer.
 */
import { expect, it } from 'vitest'
import { useApp } from './app'
import { loseConnection } from './phone'
import { chooseInMenu, main, readList, sees, seesHeading, tap } from './words'

const app = useApp()
const CENTRE = 'Contact us'
const linkTo = (words: string) => main().getByRole('link', { name: words }).getAttribute('href')

it('tells how the bank is reached, before signing in and without a connection', async () => {
  await app.open()
  await tap('I agree')
  await tap('Contact Us')
  await seesHeading(CENTRE)
  await sees('14 Fort Road')
  expect([await linkTo('Email'), await linkTo('Phone')]).toEqual([
    'mailto:support@dravelinbank.example',
    'tel:+918005550199',
  ])
  await tap('User manual')
  expect(await linkTo('User manual')).toMatch(/\.pdf$/)
  await tap('Back')
  await seesHeading(CENTRE)
  await tap('Back')

  // Cut only after the page has been shown once, so the second visit has to do without the
  // network.
  await loseConnection()
  await chooseInMenu('Contact us')
  await sees('14 Fort Road')
})

// The same steps run at both addresses of the app and must find the same numbers.
it.each(['', '/mobilefirst/'])(
  'finds the numbers of a region, which the bank sends as a plain table: %s',
  async address => {
    await app.signIn('everything', address)
    await chooseInMenu('Contact numbers')
    expect(await readList()).toEqual(['New Delhi'])
    await sees('+91 11555 00142')
    await tap('Back')
    await seesHeading(CENTRE)
  },
)
