import { expect, it, vi } from 'vitest'
import { startedContext } from '@tests/fixtures/context'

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

it('sends the place at which the bank names the channel now, when it has told them again', async () => {
  const { root, services } = await startedContext(['userIds'])
  vi.spyOn(services.UIControlsService, 'showDialogBox').mockReturnValue()
  const { myProfile } = root
  const { updateIdModel: model } = myProfile
  myProfile.initUpdateIdPage([{ channelList: structuredClone(CHANNELS) }])
  myProfile.checkUserIdPreference(1)
  myProfile.updateIdInitResponse.channelList[1]!.userId = 'meera.p'
  myProfile.updateList(1)
  myProfile.changeValue(1)
  const comeBack = (channelList: object[]) => {
    model.isBack = true
    myProfile.initUpdateIdPage([{ channelList }])
    myProfile.convertToString()
    return [model.strUpdateIndex, model.strUpdateIds]
  }
  expect(comeBack([{ ...CHANNELS[1], userId: 'meera.p' }])).toEqual(['1', 'meera.p'])
  expect(comeBack([{ channelId: 'S' }, CHANNELS[1]!, CHANNELS[0]!])).toEqual(['1', 'meera.p'])
  expect(comeBack([CHANNELS[1]!, { channelId: 'S' }, CHANNELS[0]!])).toEqual(['0', 'meera.p'])
})
