import { fileURLToPath } from 'node:url'
import vue from '@vitejs/plugin-vue'
import { defineConfig } from 'vitest/config'
import { nameFieldModels } from './build/nameFieldModels.ts'
import { preloadStart } from './build/preloadStart.ts'

export default defineConfig({
  // The app also runs from a phone's own files, where no path begins at a server's root.
  base: './',
  plugins: [vue({ template: { compilerOptions: { nodeTransforms: [nameFieldModels] } } }), preloadStart()],
  resolve: { alias: { '@': fileURLToPath(new URL('src', import.meta.url)) } },
  build: { target: 'es2020', assetsInlineLimit: 0 },
  test: {
    projects: [
      {
        extends: true,
        test: { name: 'unit', include: ['{src,simulator,build}/**/*.test.ts'], environment: 'happy-dom' },
      },
      {
        extends: true,
        test: {
          name: 'journeys',
          include: ['tests/**/*.test.ts'],
          globalSetup: 'tests/setup.ts',
          testTimeout: 60_000,
          hookTimeout: 60_000,
        },
      },
    ],
  },
})
