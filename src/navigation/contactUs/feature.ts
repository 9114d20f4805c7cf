/*
 * Declares the `contactUs` model under `ofJourney`, with pages loaded on demand.
 */
import { ContactUs } from '@/viewModels/contactUs'
import type { Feature } from '../Feature'

export default {
  ofJourney: { contactUs: ContactUs },
  pages: import.meta.glob('./resources/*.vue'),
} as const satisfies Feature
