import { availableParallelism } from 'node:os'
import { fileURLToPath } from 'node:url'
import vue from '@vitejs/plugin-vue'
import { defineConfig } from 'vitest/config'
import { developerBuild } from './build/developerBuild.ts'
import { hideIcons } from './build/hideIcons.ts'
import { hostPage } from './build/hostPage.ts'
import { laterStyles } from './build/laterStyles.ts'
import { nameFieldModels } from './build/nameFieldModels.ts'
import { OLDEST_WEB_VIEWS, olderUnits } from './build/oldestPhones.ts'
import { OverrideDirectiveService } from './build/OverrideDirectiveService.ts'
import { checkOwnFeatures } from './build/ownFeatures.ts'
import { preloadStart } from './build/preloadStart.ts'
import { refuseLostWrites } from './build/refuseLostWrites.ts'
import { textMarks } from './build/textMarks.ts'
import { STEP_LIMIT } from './tests/stepLimit.ts'

const src = fileURLToPath(new URL('src', import.meta.url))
checkOwnFeatures(src)

/** `--mode mobilefirst` builds the app from its other host page, into a folder of its own. */
const MOBILEFIRST = 'mobilefirst'

/** Journeys that move money are played again on what `tests/app.ts` knows by these names. */
const PLAYED_AGAIN = {
  mobileFirst:
    '{transfers,registeredBillers,creditCards,recharge,upiPayments,merchantPay,chequeDeposit,openings,lostResults}',
  otherBank:
    '{mainRoad,firstPage,transfers,payees,fundTransfer,quickPay,approvals,registeredBillers,networkBills,creditCards,recharge,upiPayments,merchantPay,openings}',
  mpinOnAndroid: '{mainRoad,registeredBillers}',
  mpinOnIphone: '{mainRoad,upiPayments}',
}

/** These replace a module, which a second file of tests in the same process would have as it is, or find replaced. */
const ALONE = [
  'src/developer/stubMode.test.ts',
  'src/viewModels/myProfile/DeveloperSettings.test.ts',
  'src/navigation/oddReplies.test.ts',
  'src/navigation/dashboard/resources/RetailUserLoginPage.test.ts',
  'simulator/phone/phone.test.ts',
  // The configuration check of every bank.
  'tests/configuration/everyBank.test.ts',
  'tests/configuration/icons.test.ts',
]
/** What only our own documents must keep to. */
const OURS = ['tests/configuration/configuration.test.ts']

const unit = { environment: 'happy-dom' } as const

const journeys = {
  globalSetup: 'tests/setup.ts',
  expect: { poll: { timeout: STEP_LIMIT } },
}

export default defineConfig(({ command, mode }) => ({
  // The app also runs from a phone's own files, where no path begins at a server's root.
  base: './',
  plugins: [
    vue({
      template: { compilerOptions: { nodeTransforms: [nameFieldModels, hideIcons, refuseLostWrites] } },
    }),
    hostPage(src),
    preloadStart(mode === MOBILEFIRST ? [] : ['bridgebuild/bridgeProps.json']),
    laterStyles(),
    developerBuild(),
    OverrideDirectiveService(src),
  ],
  resolve: { alias: { '@': src } },
  define: textMarks(command === 'build'),
  css: { postcss: olderUnits },
  build: {
    outDir: mode === MOBILEFIRST ? 'dist-mobilefirst' : 'dist',
    target: OLDEST_WEB_VIEWS,
    modulePreload: false,
    assetsInlineLimit: 0,
    rolldownOptions: {
      input: mode === MOBILEFIRST ? 'mobilefirst.html' : undefined,
      output: {
        chunkFileNames: ({ facadeModuleId }) =>
          `assets/${/(\w+)\/feature\.ts$/.exec(facadeModuleId ?? '')?.[1]?.concat('.feature') ?? '[name]'}-[hash].js`,
        // The browser then compiles the app's own code while it loads, and not when the customer taps.
        postBanner: ({ isEntry, moduleIds }) =>
          isEntry || !moduleIds.some(id => id.includes('node_modules')) ? '//# allFunctionsCalledOnLoad' : '',
      },
    },
  },
  test: {
    alias: { '@tests': fileURLToPath(new URL('tests', import.meta.url)) },
    setupFiles: 'tests/eachFile.ts',
    // Limits only end what hangs. None is so short that a busy machine meets it.
    testTimeout: 300_000,
    hookTimeout: 300_000,
    expect: { poll: { timeout: 45_000 } },
    // One process runs many files, and reads the modules that they share once.
    isolate: false,
    // A journey often waits for its phone.
    maxWorkers: availableParallelism() + 2,
    projects: [
      {
        extends: true,
        test: {
          ...unit,
          name: 'unit',
          include: ['{src,simulator,build,tests/configuration}/**/*.test.ts'],
          exclude: [...ALONE, ...OURS],
        },
      },
      {
        extends: true,
        test: { ...unit, name: 'alone', include: ALONE, isolate: true },
      },
      { extends: true, test: { ...unit, name: 'ours', include: OURS, isolate: true } },
      { extends: true, test: { ...journeys, name: 'journeys', include: ['tests/*.test.ts'] } },
      ...Object.entries(PLAYED_AGAIN).map(([KIND, files]) => ({
        extends: true as const,
        test: { ...journeys, name: `journeys ${KIND}`, include: [`tests/${files}.test.ts`], env: { KIND } },
      })),
    ],
  },
}))
