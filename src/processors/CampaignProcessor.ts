import type { RootScope } from '@/controllers/RootScope'
import type { Uses } from '@/controllers/Services'
import type { ExternalServiceResponse } from '@/utils/connection/messages'

/** The server is not the bank's: anything may be missing. */
interface Campaigns {
  advertisements?: {
    showtimePreferences?: {
      impressionDisplayType?: string
      impressionContent?: { payLoad?: { content?: unknown } }
    }
  }[]
}

type Places = Pick<
  RootScope,
  'showCampaignFlag' | 'inlineCampaign' | 'showCampaignOverlayFlag' | 'popupCampaign'
>

/** Shows the first advertisement of a campaign server's reply. Only `CampaignMarkup` may draw it. */
export class CampaignProcessor {
  constructor(
    private readonly root: Places,
    private readonly services: Uses<'Logger'>,
  ) {}

  init(reply: ExternalServiceResponse, _apiEndpoint?: string): void {
    const { root, services } = this
    const advertisements = (reply.data as Campaigns | null)?.advertisements
    if (!advertisements) {
      services.Logger.info('Campaign Response data invalid')
      root.showCampaignFlag = false
      return
    }
    services.Logger.info('Campaign Processed : ')
    const preferences = advertisements[0]?.showtimePreferences
    const content = preferences?.impressionContent?.payLoad?.content
    if (typeof content !== 'string' || !content.trim()) return
    if (preferences?.impressionDisplayType === 'POPUP') {
      // It comes at any moment, so it leaves `alertOverlayObj` to the overlay that may be open.
      root.popupCampaign = content
      root.showCampaignOverlayFlag = true
    } else if (preferences?.impressionDisplayType === 'INLINE') {
      root.inlineCampaign = content
      root.showCampaignFlag = true
    }
  }
}
