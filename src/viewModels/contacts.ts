import { openContact } from '@/plugins/native'
import { maybe, needed, read, type Read } from '@/utils/connection/blanks'
import { readOwn } from '@/utils/format/phones'
import { plainText } from '@/utils/format/typed'
import type { ViewModelContext } from './ViewModel'

const DIGITS = 10

/** What the phone gives of somebody in its address book. */
const contact = { name: maybe({ givenName: '', formatted: '' }), phoneNumbers: [{ value: needed('') }] }
export type PickedContact = Omit<Read<typeof contact>, 'phoneNumbers'> & {
  /** The first of their numbers, as it is written there. Without one the customer has been told so. */
  number: string
}

/**
 * Lets the customer pick somebody from the address book. Who picks nobody gives nothing: a failure, or on some phones an
 * empty record. So does who has been signed out behind it.
 */
export async function pickContact({ root, services }: ViewModelContext): Promise<PickedContact | undefined> {
  const isHere = services.PageRoute.stays()
  const picked = await new Promise<Read<typeof contact> | undefined>(resolve =>
    openContact(
      answer => resolve(read(contact, answer)),
      () => resolve(undefined),
      {},
    ),
  )
  if (!isHere() || (!picked?.name && !picked?.phoneNumbers.length)) return undefined
  const { name, phoneNumbers } = picked
  root.resetPageError()
  if (!phoneNumbers.length) {
    root.showAlertReturnSamePage(
      root.appLiterals.APP.MOBILE_RECHARGE.ERROR_MESSAGE.NO_NUM_FOUND_FOR_THIS_CONTACT,
    )
  }
  return { name, number: phoneNumbers[0]?.value ?? '' }
}

/**
 * The ten digits of a mobile number as people write it, with or without the country's code. The customer is told when
 * it is none, or one of another country.
 */
export function readMobile(written: string, { root, services }: ViewModelContext): string {
  const digits = readOwn(plainText(written).replace(/[^+\d]/g, ''), services.PhoneFormatConfigProcessor)
  if (digits?.length === DIGITS) return digits
  if (written) root.showAlertReturnSamePage(root.appLiterals.APP.MOBILE_RECHARGE.ERROR_MESSAGE.NOT_VALID_NUM)
  return ''
}
