import { onMounted, onUnmounted } from 'vue'

/** Pixels and milliseconds that tell a swipe from a tap and from reading with a finger on the screen. */
const SHORTEST = 60
const SLOWEST = 600

/** An element that follows the finger sideways itself: a list that scrolls, a map, a field. */
function movesSideways(element: Element): boolean {
  if (element.matches('input, textarea, select')) return true
  const { overflowX, touchAction } = getComputedStyle(element)
  const scrolls = /auto|scroll/.test(overflowX) && element.scrollWidth > element.clientWidth
  return scrolls || !/auto|manipulation/.test(touchAction)
}

const isFree = (element: Element | null): boolean =>
  !element || (!movesSideways(element) && isFree(element.parentElement))

/** Tells of swipes to a side, anywhere on the screen. Nothing runs while the finger moves. */
export function useSwipe(onSwipe: (to: 'left' | 'right', target: Element) => void): void {
  let start: { touch: Touch; time: number } | undefined

  function begin({ touches, timeStamp }: TouchEvent): void {
    const [touch, another] = touches
    start = touch && !another ? { touch, time: timeStamp } : undefined
  }

  function end({ changedTouches, timeStamp }: TouchEvent): void {
    const [touch] = changedTouches
    if (!start || !touch || timeStamp - start.time > SLOWEST) return
    const across = touch.clientX - start.touch.clientX
    const down = touch.clientY - start.touch.clientY
    const target = start.touch.target as Element
    start = undefined
    if (Math.abs(across) < Math.max(SHORTEST, 2 * Math.abs(down))) return
    if (isFree(target)) onSwipe(across > 0 ? 'right' : 'left', target)
  }

  onMounted(() => {
    document.addEventListener('touchstart', begin, { passive: true })
    document.addEventListener('touchend', end, { passive: true })
  })
  onUnmounted(() => {
    document.removeEventListener('touchstart', begin)
    document.removeEventListener('touchend', end)
  })
}
