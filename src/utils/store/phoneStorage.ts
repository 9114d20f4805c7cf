/** The phone's plain memory of small texts. One that is full or switched off counts as empty. */
export const phoneStorage = {
  get(key: string): string | null {
    try {
      return localStorage.getItem(key)
    } catch {
      return null
    }
  },
  set(key: string, value: string): void {
    try {
      localStorage.setItem(key, value)
    } catch {
      // The app goes on without it.
    }
  },
}
