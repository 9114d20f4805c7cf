import { usePage, useRoot } from '@/controllers/inject'
import { onFailure } from '@/controllers/onFailure'

/**
 * For a page with a `CodeEntry`: asks for another one-time password by the page's event of this name. When none was
 * sent, nobody has to wait for the next.
 */
export function useNewCode(): (eventName: string, quiet?: true) => void {
  const root = useRoot()
  const page = usePage()
  let asked = ''
  onFailure(({ eventName }) => eventName === asked && root.tellNewCode(undefined))
  return (eventName, quiet) => {
    asked = eventName
    page.setEvent(`${eventName}|root.tellNewCode`, quiet)
  }
}
