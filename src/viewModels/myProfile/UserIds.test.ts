import { expect, it, vi } from 'vitest'
import WarningPage from '@/navigation/userIds/resources/UpdateUserIDWarningPage.vue'
import { openPage, startedContext } from '@tests/fixtures/context'

const CHANNELS = ['I', 'G'].map(channelId => ({ channelId, channelName: `By ${channelId}`, userId: 'meera' }))

it.each([
  ['nothing', [], ['By G', 'meera.p']],
  ['whose it is', [{ channelList: [{ channelName: 'This app' }] }], ['This app', 'meera.p']],
  ['another', [{ channelList: [{ channelName: 'This app', userId: 'meera_p' }] }], ['This app', 'meera_p']],
])('has the new user ID confirmed, also when the bank tells %s of it', async (_, records, confirmed) => {
  const { root, services } = await startedContext(['userIds'])
  vi.spyOn(services.UIControlsService, 'showDialogBox').mockReturnValue()
  const { myProfile } = root
  myProfile.initUpdateIdPage([{ masterId: 'meera', channelList: structuredClone(CHANNELS) }])
  myProfile.checkUserIdPreference(1)
  myProfile.updateIdInitResponse.channelList[1]!.userId = 'meera.p'
  myProfile.updateList(1)
  myProfile.changeValue(1)
  myProfile.convertToString()
  myProfile.initUpdateIdConfirm(records)
  const { masterId, channelList } = myProfile.updateIdModel.confirmResponse
  expect([masterId, channelList.map(one => [one.channelName, one.userId])]).toEqual(['meera', [confirmed]])
})

it('warns with the words of the reply that has led to the warning, and keeps what was typed', async () => {
  const warningMessage = 'Both channels share it'
  const { root } = await openPage(
    WarningPage,
    ({ myProfile }) => {
      myProfile.initUpdateIdPage([{ channelList: structuredClone(CHANNELS) }])
      myProfile.updateIdInitResponse.channelList[1]!.userId = 'meera.p'
    },
    { responsesList: [{ warningMessage, channelList: CHANNELS }] },
    ['userIds'],
  )
  expect(document.body.lastElementChild!.textContent).toContain(warningMessage)
  expect(root.myProfile.updateIdInitResponse.channelList[1]!.userId).toBe('meera.p')
})
