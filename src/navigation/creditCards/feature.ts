/*
 * Adds cards, history and payment to `creditCard`, and names no other feature that it builds on.
 */
import { Cards } from '@/viewModels/creditCard/Cards'
import { History } from '@/viewModels/creditCard/History'
import { Payment } from '@/viewModels/creditCard/Payment'
import type { Feature } from '../Feature'

export default {
  subjects: { creditCard: [Cards, History, Payment] },
  pages: import.meta.glob('./resources/*.vue'),
} as const satisfies Feature
