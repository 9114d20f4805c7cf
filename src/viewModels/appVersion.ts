import type { AppLiterals } from '@/controllers/RootScope'
import { ViewModel } from './ViewModel'

/** Feeds the page that tells which version of the app this is. */
export class AppVersion extends ViewModel {
  releaseDetails: string[] = []
  featuresAvailableText = ''
  featuresAvailable: string[] = []

  /** The release notes are two texts whose lines are separated by "+". The second begins with its heading. */
  getAppVersionDetails({ APP: { version } }: AppLiterals): void {
    const [heading = '', ...features] = version.releaseNoteParagraph2.split('+')
    this.releaseDetails = version.releaseNoteParagraph1.split('+')
    this.featuresAvailableText = heading
    this.featuresAvailable = features
  }

  getAppVersionCloseEventName(isUserLoggedIn: unknown): string {
    return isUserLoggedIn === true ? 'closeAppVersion' : 'closeWithoutLoginAppVersion'
  }
}
