/*
 * Answers from the browser's online flag and its two events, without any request.
 */
import type { Connectivity } from './connectivity'

export const connectivity: Connectivity = {
  isConnected: async () => navigator.onLine,
  subscribe(listener) {
    // Kept in a variable because removal needs the same function that was added.
    const tell = () => listener(navigator.onLine)
    window.addEventListener('online', tell)
    window.addEventListener('offline', tell)
    return () => {
      window.removeEventListener('online', tell)
      window.removeEventListener('offline', tell)
    }
  },
  // A page isn't told.
  ipAddress: async () => null,
}
