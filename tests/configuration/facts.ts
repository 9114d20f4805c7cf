import type { Feature } from '@/navigation/Feature'
import type { EventFacts } from '@/processors/workflow'

const features = import.meta.glob<Feature>(
  ['/src/navigation/*/feature.ts', '/src/extensions/navigation/*/feature.ts'],
  { eager: true, import: 'default' },
)

/** What the app knows of its events, each by its page and its name. */
export const facts = new Map<string, EventFacts>(
  Object.values(features)
    .flatMap(({ events = {} }) => Object.entries(events))
    .flatMap(([page, known]) => Object.entries(known).map(([event, fact]) => [`${page}/${event}`, fact])),
)
