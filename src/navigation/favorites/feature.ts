/*
 * Supplies the `favorite` view model and its pages, and marks adding and removing a favourite as
 * changes.
 */
import { Favorite } from '@/viewModels/favorite'
import type { Feature } from '../Feature'

export default {
  ofJourney: { favorite: Favorite },
  events: {
    FavoriteListPage: { AddFavorite: { changes: true }, removeFavorite: { changes: true } },
  },
  pages: import.meta.glob('./resources/*.vue'),
} as const satisfies Feature
