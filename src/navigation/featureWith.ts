import type { FeatureName } from './Feature'

const files = Object.keys(
  import.meta.glob([
    './*/resources/*.vue',
    '!./developerSettings/**',
    '../extensions/navigation/*/resources/*.vue',
  ]),
)

/** The feature that has a page. Only a page that lies elsewhere in a bank's documents is looked for here. */
export const featureWith = (pageName: string): FeatureName | undefined =>
  files
    .find(file => file.endsWith(`/${pageName}.vue`))
    ?.split('/')
    .at(-3) as FeatureName | undefined
