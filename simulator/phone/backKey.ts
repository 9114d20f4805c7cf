/**
 * The browser's Back plays the phone's back key: the page stays, and the app decides what the key does.
 * For that the page lies on top of itself in the browser's history: Back uncovers the lower entry, and
 * the way forward again is the press of the key.
 */
export function installBackKey(): void {
  history.pushState(null, '')
  let isOnTop = true
  window.addEventListener('popstate', () => {
    isOnTop = !isOnTop
    if (isOnTop) document.dispatchEvent(new Event('backbutton', { cancelable: true }))
    else history.forward()
  })
}
