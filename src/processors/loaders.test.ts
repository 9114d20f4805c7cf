import { beforeEach, describe, expect, it, vi } from 'vitest'
import type { AppLiterals, RootScope } from '@/controllers/RootScope'
import type { Uses } from '@/controllers/Services'
import English from '@/locale/English.json'
import { FeatureProcessor } from './FeatureProcessor'
import { LocaleProcessor } from './LocaleProcessor'
import { MenuProfileConfigProcessor, MenuUIAccessProcessor } from './menuProcessors'
import { PageProcessor } from './PageProcessor'
import { ServerConfigProcessor } from './ServerConfigProcessor'
import { TemplateProcessor } from './TemplateProcessor'
import type { AppConfiguration } from './workflow'

/** The app's files, as the loaders request them. A request can be held back until the test lets it go. */
let files: Record<string, unknown>
let held: Record<string, Promise<void>>

const workflow = (subFeatureName: string, startPage: string) => ({
  subFeatureName,
  startPage,
  pageNavigation: [],
})

function start() {
  const log = { info: vi.fn(), debug: vi.fn(), fatal: vi.fn() }
  let back = () => {}
  const phone = { isAndroidEnv: () => false, overrideBackButton: (handler: () => void) => (back = handler) }
  const root = {
    devMode: false,
    isUserLoggedIn: '',
    appVersionDetails: files['mobileAppConfig.json'],
    mobileAppConfig: { loadMobileAppConfigData: vi.fn() },
  } as unknown as RootScope
  const services = { Logger: log, MBaaS: phone } as unknown as ConstructorParameters<
    typeof TemplateProcessor
  >[1] &
    Uses<'MBaaS'>
  services.FeatureProcessor = new FeatureProcessor(services)
  services.PageProcessor = new PageProcessor(root, services)
  services.ServerConfigProcessor = new ServerConfigProcessor(services)
  services.LocaleProcessor = new LocaleProcessor(root, services)
  services.ValidationProcessor = { init: vi.fn() } as unknown as typeof services.ValidationProcessor
  const templates = new TemplateProcessor(root, services)
  return { root, services, templates, log, phone, pressBack: () => back() }
}

beforeEach(() => {
  localStorage.clear()
  held = {}
  files = {
    'mobileAppConfig.json': {
      subFeatureStart: 'Login',
      appConfigParams: [{ BUILD_TYPE: 'PWD' }, { BUILDTYPE: 'PWD' }, { CHANNEL: 'MB' }],
      currency: 'INR',
      defaultLocale: { locale: 'ar', isRTL: true, css: 'rtl.css' },
    },
    'navigation/featuresConfig.json': {
      common: {},
      signIn: {
        subFeatures: [
          { name: "the bank's own", workflowTemplateFile: 'first.json' },
          { name: 'Login', workflowTemplateFile: 'twin.json' },
        ],
      },
    },
    'first.json': workflow('Login', 'LoginPage'),
    'twin.json': workflow('Login', 'OtherPage'),
    'navigation/PagesConfig.json': {
      LoginPage: { templateUrl: '/login', removeMenu: true, enableBack: 'back' },
      HelpPage: { templateUrl: '/help', showHelp: true, helpTemplate: 'help.html' },
      QuietPage: { templateUrl: '/quiet', showHelp: false, helpTemplate: 'quiet.html' },
      PlainPage: { templateUrl: '/plain', helpTemplate: 'plain.html' },
    },
    'navigation/externalServersConfig.json': { weather: { host: 'weather.example' } },
    'navigation/menuUIAccessConfig.json': { menuItems: [] },
    'navigation/menuProfileConfig.json': { menuItems: [{ menuId: 'A', event: 'onA' }] },
    'locale/Literals_en.json': { APP: { HELLO: 'Hello' } },
    'locale/Literals_ar.json': { APP: { HELLO: 'مرحبا' } },
  }
  vi.stubGlobal('fetch', async (path: string) => {
    await held[path]
    return path in files ? Response.json(files[path]) : new Response('', { status: 404 })
  })
})

describe('the start-up chain', () => {
  it('loads every document and answers from them', async () => {
    const { root, templates } = start()
    expect(templates.getFeatureStart()).toBe('')
    await templates.init()
    await expect(templates.readChecksAndServers()).resolves.toEqual(
      files['navigation/externalServersConfig.json'],
    )
    expect(templates.getFeatureStart()).toBe('Login')
    expect(templates.getStartPageForSubFeature('Login')).toBe('LoginPage')
    expect(templates.getStartPageForSubFeature('signIn')).toBe('')
    expect(templates.getWorkflowForSubFeature('Nobody')).toBe('')
    expect(root.mobileAppConfig.loadMobileAppConfigData).toHaveBeenCalledWith(root.appVersionDetails)
  })

  it.each([
    ['mobileAppConfig.json', undefined],
    ['navigation/featuresConfig.json', 'Error processing all template features at '],
    ['twin.json', 'Error processing all template features at '],
    ['navigation/PagesConfig.json', 'Error processing pages configuration at :'],
  ])('stops when %s is missing, and a later start mends it', async (path, line) => {
    const { templates, log } = start()
    const { [path]: document, ...others } = files
    files = others
    await expect(templates.init()).rejects.toMatchObject({ path, status: 404 })
    expect(log.fatal.mock.calls.flat()).toEqual(line ? [expect.stringContaining(line)] : [])

    files[path] = document
    await templates.init()
    expect(templates.getStartPageForSubFeature('Login')).toBe('LoginPage')
  })

  it('does without the external servers', async () => {
    const { templates } = start()
    delete files['navigation/externalServersConfig.json']
    await templates.init()
    await expect(templates.readChecksAndServers()).resolves.toMatchObject({ status: 404 })
    expect(templates.getUrlForPage('LoginPage')).toBe('/login')
  })

  it('keeps the workflows that it knows when it runs again, and adds new ones', async () => {
    const { FeatureProcessor } = start().services
    await FeatureProcessor.init('Login')
    const known = FeatureProcessor.getWorkflowForSubFeature('Login')
    files['first.json'] = workflow('Login', 'NewPage')
    files['other.json'] = workflow('Other', 'OtherPage')
    const subFeatures = ['first.json', 'other.json'].map(file => ({ workflowTemplateFile: file }))
    files['navigation/featuresConfig.json'] = { signIn: { subFeatures } }
    await FeatureProcessor.init('Login')
    await FeatureProcessor.readWorkflows(() => true)
    expect(FeatureProcessor.getWorkflowForSubFeature('Login')).toBe(known)
    expect(FeatureProcessor.getStartPageForSubFeature('Other')).toBe('OtherPage')
  })

  it.each([
    [false, 'MPIN', 'PWD', 'PWD'],
    [true, 'MPIN', 'OTP', 'MPIN'],
    [true, 'other', 'PWD', 'PWD'],
  ])('developer mode %s with the stored build type %s', async (devMode, stored, sent, kind) => {
    const { root, templates } = start()
    root.devMode = devMode
    localStorage.setItem('buildType', stored)
    await templates.init()
    expect(root.appVersionDetails.appConfigParams).toEqual([
      { BUILD_TYPE: sent },
      { BUILDTYPE: kind },
      { CHANNEL: 'MB' },
    ])
  })

  it('hands on both menu documents', async () => {
    const { services } = start()
    await expect(new MenuUIAccessProcessor(services).init()).resolves.toEqual({ menuItems: [] })
    await expect(new MenuProfileConfigProcessor(services).init()).resolves.toEqual({
      menuItems: [{ menuId: 'A', event: 'onA' }],
    })
  })
})

describe('pages', () => {
  it.each([
    ['LoginPage', '', '/login', false, true],
    ['LoginPage', true, '/login', false, false],
    ['HelpPage', '', '/help', true, false],
    ['QuietPage', '', '/quiet', false, false],
  ] as const)('%s, signed in: %s', async (page, isUserLoggedIn, url, help, noMenu) => {
    const { root, services } = start()
    await services.PageProcessor.init()
    Object.assign(root, { isUserLoggedIn, showHelpIcon: !help, removeMenuBarFlag: !noMenu })
    expect(services.PageProcessor.getLocationUrlForPage(page)).toBe(url)
    expect([root.showHelpIcon, root.removeMenuBarFlag]).toEqual([help, noMenu])
  })

  it('has no route for an unknown page, and says so', async () => {
    const { services, log } = start()
    await services.PageProcessor.init()
    expect(services.PageProcessor.getLocationUrlForPage('Nowhere')).toBe('')
    expect(log.fatal).toHaveBeenCalledWith(expect.stringContaining('Nowhere'))
  })

  it.each([
    ['HelpPage', 'help.html'],
    ['QuietPage', 'quiet.html'],
    ['PlainPage', ''],
    ['Nowhere', ''],
  ])('help of %s', async (page, file) => {
    const { root, services } = start()
    await services.PageProcessor.init()
    expect(services.PageProcessor.getHelpPageTemplate(page)).toBe(file)
    expect(root.showHelpIcon).toBe(false)
  })

  it.each([
    ['LoginPage', '<button id="back"></button>', 1],
    ['PlainPage', '<button id="back"></button>', 0],
    ['LoginPage', '<div inert><button id="back"></button></div>', 0],
    ['LoginPage', '<button id="back"></button><dialog open></dialog>', 0],
    ['LoginPage', '', 0],
  ])('the back key on %s with %s', async (page, markup, clicks) => {
    const { services, pressBack } = start()
    await services.PageProcessor.init()
    services.PageProcessor.getLocationUrlForPage('HelpPage')
    services.PageProcessor.getLocationUrlForPage(page)
    document.body.innerHTML = markup
    const click = vi.fn()
    document.getElementById('back')?.addEventListener('click', click)
    pressBack()
    expect(click).toHaveBeenCalledTimes(clicks)
  })
})

describe('the language', () => {
  const english = { locale: 'en', isRTL: false, css: 'ltr.css' }
  const arabic = { locale: 'ar', isRTL: true, css: 'rtl.css' }
  const configuration = () => files['mobileAppConfig.json'] as AppConfiguration

  it.each([
    [null, 'ar', 'rtl', 'rtl.css'],
    ['not JSON', 'ar', 'rtl', 'rtl.css'],
    ['{"locale":"withdrawn","isRTL":false,"css":"ltr.css"}', 'ar', 'rtl', 'rtl.css'],
    [JSON.stringify(english), 'en', 'ltr', 'ltr.css'],
    ['{"locale":"en","css":"ltr.css"}', 'en', 'ltr', 'ltr.css'],
  ])('starts with the choice %s', async (stored, locale, direction, css) => {
    const { root, services } = start()
    if (stored) localStorage.setItem('MBLocale', stored)
    const literals = await services.LocaleProcessor.init(configuration())
    expect(literals).toMatchObject(files[`locale/Literals_${locale}.json`] as object)
    expect(root).toMatchObject({
      MBLocale: locale,
      direction: direction === 'rtl',
      appLiteralDirection: direction,
      localeCSS: css,
      appLiterals: literals,
    })
  })

  it('turns at once, and turns back when the new texts are missing', async () => {
    const { root, services } = start()
    await services.LocaleProcessor.setLocaleForUser(english)
    delete files['locale/Literals_ar.json']
    const switched = services.LocaleProcessor.setLocaleForUser(arabic)
    expect(root).toMatchObject({ MBLocale: 'ar', direction: true, appLiteralDirection: 'rtl' })
    await expect(switched).rejects.toThrow('Literals_ar')
    expect(root).toMatchObject({ localeCSS: 'ltr.css', appLiterals: files['locale/Literals_en.json'] })
    expect(root).toMatchObject({ MBLocale: 'en', direction: false, appLiteralDirection: 'ltr' })
  })

  it('stays at once in the language that it speaks already', async () => {
    const { root, services } = start()
    const literals = await services.LocaleProcessor.setLocaleForUser(arabic)
    delete files['locale/Literals_ar.json']
    await expect(services.LocaleProcessor.setLocaleForUser(arabic)).resolves.toBe(literals)
    expect(root).toMatchObject({ MBLocale: 'ar', appLiterals: literals })
  })

  it('brings its names of months and days', async () => {
    const { root, services } = start()
    files['locale/Literals_en.json'] = { APP: { CONSTANTS: { MONTHS: 'Jan, Feb', DAYS: 'Sun,Mon' } } }
    await services.LocaleProcessor.setLocaleForUser(english)
    expect(root).toMatchObject({ monthList: ['Jan', 'Feb'], days: ['Sun', 'Mon'] })
  })

  it.each([
    ['en', 'Home'],
    ['fr', 'الرئيسية'],
  ])('stands in where the texts %s lack some, or whole groups', async (locale, HOME) => {
    const { root, services } = start()
    const SHARES = { TITLE: 'أسهمي كعضو', HELD: null, COUNT: 5 }
    const UPI = { MANAGE_VPA: { UPI_HANDLER: '@kaveri' } }
    files['locale/Literals_ar.json'] = {
      APP: { SHARES, UPI, MENUTEXT: { HOME: 'الرئيسية' }, PAYEE: null },
    }
    const version = { appVersion: 2.1, releaseNoteParagraph1: '' }
    const own = { INDEX_TITLE: 'Kaveri', PAYEE: null, DIALOG: 'Dialog', FRAME: { MENU: '', NEW: 'New' } }
    const APP = { ...own, version, ERROR_MESSAGE: { INT_SYS_ERROR: '' } }
    files[`locale/Literals_${locale}.json`] = { APP, HVLMISC: null }
    await services.LocaleProcessor.setLocaleForUser({ ...english, locale })
    const whole = JSON.parse(
      JSON.stringify(English).replaceAll('Dravelin Bank', 'Kaveri'),
    ) as typeof English & { APP: { FRAME: { NEW?: string }; SHARES?: object } }
    whole.APP.FRAME.NEW = 'New'
    whole.APP.SHARES = { TITLE: '\u2067أسهمي كعضو\u2069', HELD: {}, COUNT: '5' }
    whole.APP.MENUTEXT.HOME = HOME
    whole.APP.UPI.MANAGE_VPA.UPI_HANDLER = '@kaveri'
    Object.assign(whole.APP.version, { appVersion: '2.1', releaseDate: '', releaseNoteParagraph1: '' })
    expect(root.appLiterals).toEqual(whole)
    expect(JSON.stringify(root.appLiterals)).not.toMatch(/dravelin/i)
  })

  it('keeps the order of its own sentences among words from right to left', async () => {
    const { root, services } = start()
    files['locale/Literals_ar.json'] = { APP: { INDEX_TITLE: English.APP.INDEX_TITLE } }
    await services.LocaleProcessor.setLocaleForUser(arabic)
    const { CONSTANTS, CONTACT_US, version } = root.appLiterals.APP
    expect(CONSTANTS).toEqual(English.APP.CONSTANTS)
    expect(CONTACT_US.CONT_US.EMAIL).toBe('\u2066Email:\u2069 ')
    expect(version.releaseNoteParagraph2.split('+')).toEqual(
      English.APP.version.releaseNoteParagraph2.split('+').map(line => `\u2066${line}\u2069`),
    )
  })

  it('shows the texts of the last choice, whichever file arrives last', async () => {
    const { root, services } = start()
    let letGo = () => {}
    files['locale/Literals_ur.json'] = { APP: { HELLO: 'سلام' } }
    held['locale/Literals_ur.json'] = new Promise(resolve => (letGo = resolve))
    const slow = services.LocaleProcessor.setLocaleForUser({ ...arabic, locale: 'ur' })
    await services.LocaleProcessor.setLocaleForUser(english)
    letGo()
    await slow
    expect(root).toMatchObject({
      appLiteralDirection: 'ltr',
      localeCSS: 'ltr.css',
      appLiterals: files['locale/Literals_en.json'] as AppLiterals,
    })
  })

  it('reads a table of replies on Android phones only, and goes on without one', async () => {
    const { root, services, phone, log } = start()
    const file = (content: string) => ({
      root: {
        getFile: (_name: string, _options: object, found: (entry: object) => void) =>
          found({ file: (receive: (file: File) => void) => receive(new File([content], 'Stubdata.json')) }),
      },
    })
    window.requestFileSystem = vi.fn((_type, _size, found) => found(file('[1]') as unknown as FileSystem))
    await services.LocaleProcessor.init(configuration())
    expect(window.requestFileSystem).not.toHaveBeenCalled()

    phone.isAndroidEnv = () => true
    await services.LocaleProcessor.init(configuration())
    await expect.poll(() => root.stubdata).toEqual([1])

    window.requestFileSystem = (_type, _size, _found, failed) => failed({ code: 8 })
    await services.LocaleProcessor.init(configuration())
    await expect.poll(() => log.fatal).toHaveBeenCalledWith(expect.stringContaining('8'))
  })
})
