/*
 * Checks the way of a photo from the phone's gallery or camera to the bank and onto the profile,
 * and the way of a stored photo back. The helper photoPage() stubs the native bridge and the event
 * that uploads, and starts with an old photo on show. A picture appears after the bank's SUCCESS
 * and not before, so the tests look at the profile both during and after the upload. Others let
 * the customer sign out or change while an answer is still due.
 */
import { afterEach, expect, it, vi } from 'vitest'
import type { EngineReply } from '@/utils/connection/messages'
import type { CustomerInfo } from '@/viewModels/dashboard/customerInfo'
import { startedContext } from '@tests/fixtures/context'

afterEach(() => vi.unstubAllGlobals())

const SAVED = { responsesList: [{ successMessage: 'SUCCESS' }] }
const OLD = 'data:image/jpeg;base64,old'

/** A phone whose gallery and camera answer so, and a bank that replies so. */
async function photoPage(answer: { image: string } | string, reply?: EngineReply) {
  const { root, services } = await startedContext(['profilePhoto'])
  const asked: unknown[][] = []
  vi.stubGlobal('cordova', {
    // Answers at once and by the success callback only; what remains of the call is service,
    // action and arguments.
    exec: (done: (answer: unknown) => void, _fail: unknown, ...request: unknown[]) => {
      asked.push(request)
      done(answer)
    },
  })
  const raise = vi.spyOn(services.ActionProcessor, 'setGlobalEvent').mockResolvedValue(reply)
  const message = vi.spyOn(services.UIControlsService, 'showDialogBox').mockReturnValue()
  root.selectedLocale = { locale: 'es' }
  const { myProfile } = root
  myProfile.showPhoto(OLD)
  return { root, services, myProfile, asked, raise, message }
}

// One phone answers with JSON text and the other with an object; both must lead to the same photo.
// The image/png in the first doesn't change the data URL, which is made as JPEG.
it.each([
  ['an iPhone', JSON.stringify({ image: 'new', content_type: 'image/png' })],
  ['another phone', { image: 'new' }],
])('shows what %s has given once the bank has it', async (_phone, answer) => {
  const { root, myProfile, asked, raise } = await photoPage(answer, SAVED)
  Object.assign(myProfile, { minSize: 1, maxSize: '2048', imageFormat: 'JPEG' })
  myProfile.picImage()
  // The phone has answered already, but the upload is still awaited: the overlay is up and the old
  // photo stays.
  expect([root.showOverlayFlag, myProfile.userProfilePic]).toEqual([true, OLD])
  await vi.waitFor(() => expect(myProfile.userProfilePic).toBe('data:image/jpeg;base64,new'))
  expect([root.showOverlayFlag, root.showToast]).toEqual([false, true])
  myProfile.captureImage()
  expect(asked).toEqual([
    ['GalleryPhotosPlugin', 'choosePhoto', [1, '2048', 'es', 'JPEG']],
    ['CameraPhotosPlugin', 'capturePhoto', [1, '2048', 'es']],
  ])
  // The second call is there without waiting, since savePhoto raises its event before it first
  // awaits.
  expect(raise.mock.calls).toEqual([['uploadProfilePic'], ['uploadProfilePic']])
})

it('saves a photo with the event of the page where a bank has it there', async () => {
  const { services, myProfile, raise } = await photoPage({ image: 'new' }, SAVED)
  // On a page with its own uploadProfilePic event that one is raised, and the global event must
  // not be raised as well.
  vi.spyOn(services.ActionProcessor, 'isOnPage').mockReturnValue(true)
  const ofPage = vi.spyOn(services.ActionProcessor, 'setEvent').mockResolvedValue(SAVED)
  myProfile.captureImage()
  await vi.waitFor(() => expect(myProfile.userProfilePic).toBe('data:image/jpeg;base64,new'))
  expect([ofPage.mock.calls, raise.mock.calls]).toEqual([[['uploadProfilePic']], []])
})

// An error or no reply yields no answer record, and the profile adds no message, as the engine has
// told of it. PENDING is an answer without success, so here the profile itself has to speak.
it.each<[string, EngineReply | undefined, told: boolean]>([
  ['has refused it', { responsesList: [{ errorMessage: 'Too large' }] }, false],
  ['can’t be reached', undefined, false],
  ['doesn’t say that it has it', { responsesList: [{ successMessage: 'PENDING' }] }, true],
])('keeps the old photo when the bank %s', async (_case, reply, isTold) => {
  const { root, myProfile, message } = await photoPage({ image: 'new' }, reply)
  myProfile.captureImage()
  await vi.waitFor(() => expect(root.showOverlayFlag).toBe(false))
  expect([myProfile.userProfilePic, root.showToast, message.mock.calls.length]).toEqual([
    OLD,
    false,
    isTold ? 1 : 0,
  ])
})

it('sends nothing when no photo was chosen, and tells when the phone has no gallery', async () => {
  const { myProfile, raise, message } = await photoPage({ image: '' })
  myProfile.picImage()
  // Without cordova the failure callback runs with no words of the phone's own, so the app's
  // PHONE_FAILED text is shown.
  vi.unstubAllGlobals()
  myProfile.picImage()
  expect(raise).not.toHaveBeenCalled()
  expect(message.mock.calls).toEqual([['', expect.stringContaining('on your phone')]])
})

it('sends and tells nothing of a photo once the customer who was choosing it is out', async () => {
  const { services, myProfile, raise, message } = await photoPage('')
  const answers: ((answer: object) => void)[] = []
  // Keeps the success and failure callbacks of both requests, four in all, to be called after the
  // customer has gone.
  vi.stubGlobal('cordova', { exec: (...callbacks: typeof answers) => answers.push(...callbacks.slice(0, 2)) })
  myProfile.picImage()
  myProfile.captureImage()
  services.PageRoute.go('/navigation/dashboard/resources/RetailUserLoginPage')
  // The one object carries both an image and an error, so whichever callback gets it would act if
  // it no longer checked the page.
  for (const answer of answers) answer({ image: 'new', errorMessage: 'None was chosen' })
  expect([raise.mock.calls, message.mock.calls, myProfile.userProfilePicTemp]).toEqual([[], [], ''])
})

it('drops the stored photo of a profile that was left while it was on its way', async () => {
  const { root, services, myProfile } = await photoPage('')
  const raise = vi.spyOn(services.ActionProcessor, 'raiseUnasked')
  const open = (Cust_Id: string) => (root.fields.customerInfo = { Cust_Id } as CustomerInfo)
  const photo = (userProfilePic: string) => ({ responsesList: [{ userProfilePic, PHOTO_MAXIMUM_SIZE: 9 }] })
  open('1')
  myProfile.forget()
  raise.mockResolvedValueOnce(photo('of 1')).mockResolvedValueOnce(photo('of 2'))
  const first = myProfile.updateProfilePic()
  // The customer changes while the first request is under way, so "of 1" arrives for somebody who
  // is no longer there and must not be shown.
  open('2')
  await first
  expect(myProfile).toMatchObject({ userProfilePic: undefined, userProfilePicPresent: false })
  await myProfile.updateProfilePic()
  // Asks for nothing more: with the photo of customer 2 in place, the count stays at two requests.
  await myProfile.updateProfilePic()
  expect(myProfile).toMatchObject({ userProfilePic: 'of 2', userProfilePicPresent: true, maxSize: 9 })
  expect(raise).toHaveBeenCalledTimes(2)
})
