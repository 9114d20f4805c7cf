import { onBeforeUnmount } from 'vue'
import { useRoot, useServices } from '@/controllers/inject'

const PAGES = /\/LinkCreditCard(Confirm)?$/

/** Keeps the card's number while the customer goes to and fro between these two pages, and forgets it on any other. */
export function useTypedNumber(): void {
  const { linkCreditCardModel } = useRoot().services
  const { current } = useServices().PageRoute
  onBeforeUnmount(() => {
    if (!PAGES.test(current.page)) linkCreditCardModel.forgetNumber()
  })
}
