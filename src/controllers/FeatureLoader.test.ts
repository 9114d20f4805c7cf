/*
 * Runs the loader in a whole context, with the app's own documents read from the public folder
 * through a stubbed `fetch`. A test can replace single documents by file name, and sees which were
 * asked for. Most begin at the first page, load features from there, and look at the root scope,
 * the services or the log. A document that start-up reads must be replaced before `atFirstPage`;
 * one that comes with a feature can be replaced after it.
 */
import { readFileSync } from 'node:fs'
import { beforeEach, expect, it, vi } from 'vitest'
import { createContext } from '@/createContext'
import { viewModels } from './extensions'

/** What a document is answered with, in place of the app's own. */
let replaced: Record<string, () => Response>
/**
 * File names in the order of the requests, with repeats, so that a document fetched twice shows.
 */
let asked: string[]

beforeEach(() => {
  replaced = {}
  asked = []
  vi.stubGlobal('fetch', async (path: string) => {
    // Only the last part of the path counts, so documents of the same name in different folders
    // share one replacement.
    const name = path.split('/').at(-1)!
    asked.push(name)
    return replaced[name]?.() ?? new Response(readFileSync(`public/${path}`, 'utf8'))
  })
})

async function atFirstPage() {
  const { root, services } = createContext()
  services.FeatureLoader.init()
  await services.TemplateProcessor.init()
  // The spy comes after start-up, so it holds only what later loads log.
  const fatal = vi.spyOn(services.Logger, 'fatal')
  return { root, services, fatal, loader: services.FeatureLoader }
}

const workflowsAsked = () => asked.filter(name => name.endsWith('Workflow.json'))

it('brings a feature once, with its workflows and the features that it uses, and no other', async () => {
  const { root, services, loader } = await atFirstPage()
  expect(workflowsAsked()).toEqual(['RetailUserLoginWorkflow.json'])

  // The loads overlap on purpose: they must share the fetches under way, also for the feature that
  // is asked for twice.
  await Promise.all([
    loader.loadFeature('moveMoney'),
    loader.loadFeature('payee'),
    loader.loadFeature('moveMoney'),
  ])
  // The same object, not an equal one: features that use each other must meet in one view model.
  expect(root.moveMoney.payeeObj).toBe(root.payee)
  expect(services.TemplateProcessor.getStartPageForSubFeature('Payee')).toBe('PayeeLandingListPage')
  // A set drops repeats, so equal lengths mean that no workflow was asked for twice.
  expect(workflowsAsked()).toHaveLength(new Set(workflowsAsked()).size)
  expect([root.appVersion, asked.includes('AppVersionWorkflow.json')]).toEqual([undefined, false])
})

it('signs out and begins a journey with what is there, and loads nothing for it', async () => {
  const { root, loader } = await atFirstPage()
  await loader.loadFeature('common')
  const { corpInit } = root
  // Forgets the requests of start-up and of `common`, so that the empty list below speaks only of
  // the new journey and the sign-out.
  asked = []
  root.isUserLoggedIn = true
  root.dashboard.customerName = 'Meera'
  root.reinitialiseViewModel()
  root.isUserLoggedIn = false
  // Gives anything that runs later, such as a fetch set off by the sign-out, one task in which to
  // show up in `asked`.
  await new Promise(resolve => setTimeout(resolve))
  expect([root.corpInit === corpInit, root.dashboard.customerName, root.payee, asked]).toEqual([
    false,
    '',
    undefined,
    [],
  ])
})

it('builds on a whole service that an extension has put in the place of the product’s', async () => {
  const { root, services, loader } = await atFirstPage()
  // Taken before the product's services are replaced, so the answers below show that these same
  // objects reach the new ones.
  const { ExtMultiBrandingService, ExtValidationService } = services
  Object.assign(services, {
    BrandConfigProcessor: { init: async () => ({}), getKeyForBranding: () => 'own' },
    BaseValidationService: { requiredValidator: () => false },
  })
  // A method set on the extension itself must outlast the loading of `common`, beside those that
  // come from the replaced service.
  ExtValidationService.isEmailValidator = () => true
  await loader.loadFeature('common')
  expect(root.menuList).not.toEqual([])
  expect(ExtMultiBrandingService.getKeyForBranding({})).toBe('own')
  expect([ExtValidationService.requiredValidator('x'), ExtValidationService.isEmailValidator('x')]).toEqual([
    false,
    true,
  ])
})

it('reads the menu again when the app starts anew while a feature is on its way', async () => {
  const { root, loader } = await atFirstPage()
  await loader.loadFeature('common')
  // Not awaited: `common` and `appVersion` are both gathered before the new start below clears the
  // fetches. When this load ends, its promises are no longer those in the map, so neither feature
  // is marked as loaded. Otherwise the next `loadFeature('common')` would return at once and leave
  // the menu empty.
  const onItsWay = loader.loadFeature('appVersion')
  root.menuList = []
  loader.init()
  await onItsWay
  await loader.loadFeature('common')
  expect(root.menuList).not.toEqual([])
})

it.each([
  ['EnterOTPForSetLimitPage', '/navigation/services/resources/EnterOTPForSetLimitPage'],
  ['EnterOTPForSetLimitPage', '/navigation/services/resources/EnterOTPForSetLimitPage.html'],
  ['EnterOTPForSetLimitPage', '/pages/EnterOTPForSetLimitPage'],
  ['EnterOTPForSetLimitPage', '/pages/limit'],
  ['DailyLimit', '/navigation/own/resources/EnterOTPForSetLimitPage'],
])('a page and its events are known by its name: %s at %s', async (name, templateUrl) => {
  // Set before start-up, as the addresses of the pages are read there. '/pages/limit' has no
  // navigation folder, so `featureOf` answers `common`, and the page is then found by its name in
  // `limits`.
  replaced['PagesConfig.json'] = () => Response.json({ [name]: { templateUrl } })
  const { services, loader } = await atFirstPage()
  const { default: page } = await import('@/navigation/limits/resources/EnterOTPForSetLimitPage.vue')
  expect(await loader.loadPage(templateUrl)).toBe(page)
  expect(loader.isLoaded('limits')).toBe(true)
  expect(loader.factsOf(name, 'onSetLimitSubmitClick')).toEqual({ changes: true })
  // The address of the page's own module leads to the name too, though the replaced document lists
  // another one.
  expect(services.PageProcessor.getPageAt('/navigation/limits/resources/EnterOTPForSetLimitPage')).toBe(name)
})

it('knows what a document names that a feature may still bring, as an argument too', async () => {
  const { loader } = await atFirstPage()
  await loader.loadFeature('common')
  // `payee` is not loaded, so its name is missing on the root, and each text must count as open,
  // also where `payee` is only an argument of a call.
  const named = ['payee.payeeModel', 'displayDate(payee.payeeModel.date)', 'payee.banks,no,BANK']
  expect(named.filter(one => !loader.mayBring(one))).toEqual([])
  // A quoted 'payee' is text and no path, and a number names nothing. The filter keeps the
  // exceptions, so a failure shows which text was judged wrongly.
  const known = ['fields.userName', "displayDate('payee')", 'dashboard.customerName', '12']
  expect(known.filter(one => loader.mayBring(one))).toEqual([])
})

it('knows the events of a page, wherever its workflow lies, and takes the first that is listed under a name', async () => {
  const own = {
    subFeatures: [{ name: 'Limits', workflowTemplateFile: 'navigation/mails/Own.json' }],
  }
  const { dashboard, ...others } = JSON.parse(readFileSync('public/navigation/featuresConfig.json', 'utf8'))
  // The order of the members decides: `own` stands before the product's `limits`, so its workflow
  // is the one taken for 'Limits'.
  replaced['featuresConfig.json'] = () => Response.json({ dashboard, own, ...others })
  replaced['Own.json'] = () =>
    Response.json({ subFeatureName: 'Limits', startPage: 'OwnPage', pageNavigation: [] })
  const { services, loader } = await atFirstPage()
  await loader.loadFeature('limits')
  expect(services.TemplateProcessor.getStartPageForSubFeature('Limits')).toBe('OwnPage')
  expect(services.TemplateProcessor.getStartPageForSubFeature('AppVersion')).toBe('')
  // Reads this one workflow without loading its feature; until then its start page is an empty
  // text.
  await services.FeatureProcessor.readWorkflowOf('AppVersion')
  expect(services.TemplateProcessor.getStartPageForSubFeature('AppVersion')).not.toBe('')
})

it.each([
  ['payee', 'MoveMoneyWorkflow.json', 'is no JSON document', () => new Response('{ "pageNavigation": [')],
  ['payee', 'PayeeWorkflow.json', "can't be read (404)", () => new Response('', { status: 404 })],
  ['common', 'validationsConfig.json', 'is no JSON document', () => new Response('')],
  ['common', 'menuUIAccessConfig.json', "can't be read (500)", () => new Response('', { status: 500 })],
] as const)(
  '%s stays away while %s %s, which the log tells, and comes when it is mended',
  async (feature, name, fault, answer) => {
    const { root, loader, fatal } = await atFirstPage()
    replaced[name] = answer
    await expect(loader.loadFeature(feature)).rejects.toMatchObject({ isBroken: true })
    expect(fatal).toHaveBeenCalledWith(expect.stringContaining(`${name} ${fault}`))
    // Nothing is installed before all that a feature needs has come, so one broken document leaves
    // no half of it on the root.
    expect([loader.isLoaded(feature), root.payee]).toEqual([false, undefined])

    // The second try succeeds only if the failed fetch was not kept for reuse.
    replaced = {}
    await loader.loadFeature(feature)
    expect(loader.isLoaded(feature)).toBe(true)
  },
)

it.each([() => new Response('', { status: 404 }), () => Response.json({})])(
  'the app does without favourites, and with a menu that has no entries',
  async answer => {
    const { root, loader } = await atFirstPage()
    // Replaced after start-up, as these documents are read with `common`. A missing file and one
    // without entries both give an empty list.
    replaced['menuProfileConfig.json'] = answer
    replaced['menuUIAccessConfig.json'] = () => Response.json({})
    await loader.loadFeature('common')
    expect([root.favoriteList, root.menuList]).toEqual([[], []])
  },
)

it('lets a view model of the start grow where it stands, under what an extension has made of it', async () => {
  viewModels.extend(
    'home',
    Home =>
      class extends Home {
        /**
         * Calls the product's method first, so the checks below see both its work, the emptied
         * search text, and what the extension adds.
         */
        override clearSearch(): void {
          super.clearSearch()
          this.searchedPlace = 'by the bank'
        }
      },
  )
  const { root, services, loader } = await atFirstPage()
  const { home } = root
  // Both are set before `common` comes: `install` skips an operation that the root has already,
  // and the service must keep its replaced method too.
  const parseMoney = (root.parseMoney = vi.fn())
  const performValidation = (services.ValidationService.performValidation = vi.fn())
  await loader.loadFeature('common')
  expect([root.parseMoney, services.ValidationService.performValidation]).toEqual([
    parseMoney,
    performValidation,
  ])

  // The first round meets the view model from before `common` was loaded, grown in place. The new
  // journey at the end of the round makes another, so the second round expects a different object
  // that behaves the same.
  for (const isFirst of [true, false]) {
    root.fields.locationSearchText = 'Palakkad'
    root.home.clearSearch()
    expect([root.home === home, root.home.branchFlag]).toEqual([isFirst, true])
    expect([root.fields.locationSearchText, root.home.searchedPlace]).toEqual(['', 'by the bank'])
    root.reinitialiseViewModel()
  }
})
