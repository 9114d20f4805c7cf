import type { RootScope } from '@/controllers/RootScope'
import type { Uses } from '@/controllers/Services'
import type { DropDownOption } from '@/utils/format/options'
import type { PhoneFormat } from '@/utils/format/phones'
import { BackgroundDocument } from './BackgroundDocument'

type Whereabouts = Pick<RootScope, 'currentCountry' | 'appVersionDetails'>
type DiallingCode = string | number | null | undefined

/** Knows how each country writes its phone numbers, by dialling code, and in which country the phone is. */
export class PhoneFormatConfigProcessor {
  private readonly root: Whereabouts
  private readonly services: Uses<'Logger'>
  private readonly formats: BackgroundDocument<PhoneFormat>

  constructor(root: Whereabouts, services: Uses<'Logger'>) {
    this.root = root
    this.services = services
    this.formats = new BackgroundDocument(services, 'js/utils/PhoneFormatConfig.json', 'phone formatting')
  }

  init(): Promise<Record<string, PhoneFormat>> {
    this.services.Logger.debug('Initializing phone formatting configuration')
    return this.formats.load()
  }

  getAllCountriesConfig(): DropDownOption<string>[] {
    return this.formats
      .entries()
      .map(([value, { COUNTRY_CODE }]) => ({ label: `${COUNTRY_CODE}(+${value})`, value }))
  }

  getPhoneFormatConfig(code: DiallingCode): PhoneFormat {
    const format = this.findFormat(given(code, 'getPhoneFormatConfig'))
    if (!format) throw new Error('getPhoneFormatConfig Error:: Phone Format is not defined for the country')
    return format
  }

  /** Whether the code has a format. @forBanks */
  validateCountry(code: DiallingCode): boolean {
    return this.findFormat(given(code, 'validateCountry')) !== undefined
  }

  /** The dialling code of the country that the phone is in, or of the bank's own as long as that is not known. @forBanks */
  getCurrentCountry(): string | undefined {
    const { root } = this
    root.currentCountry ||= root.appVersionDetails.defaultCountryCode ?? ''
    if (!root.currentCountry) return undefined
    const code = this.codeOf(root.currentCountry)
    if (!code) throw new Error('getCurrentCountry Error:: Cannot assign device country')
    return code
  }

  /** For fields and displays, which must work everywhere: abroad without a format, the bank's own country serves. */
  findCurrentCountry(): string | undefined {
    return (
      this.codeOf(this.root.currentCountry) ?? this.codeOf(this.root.appVersionDetails.defaultCountryCode)
    )
  }

  /** The bank's own country, wherever the phone is. */
  findHomeCountry(): string | undefined {
    return this.codeOf(this.root.appVersionDetails.defaultCountryCode) ?? this.findCurrentCountry()
  }

  findFormat(code: string | undefined): PhoneFormat | undefined {
    return code ? this.formats.get(code) : undefined
  }

  private codeOf(country: string | undefined): string | undefined {
    return this.formats.entries().find(([, format]) => format.COUNTRY_CODE === country)?.[0]
  }
}

function given(code: DiallingCode, operation: string): string {
  if (code === undefined || code === null) throw new Error(`${operation} Error:: country is blank`)
  return String(code)
}
