import { pause } from 'src/utils/waiting'

// In ms.
const FIRST_PAUSE = 500
const LONGEST_PAUSE = 8000

/**
 * For code that loads once, in the background: a browser on a bad connection asks for it until it
 * arrives. Any other failure is passed on.
 */
export async function whenLoaded<Module>(load: () => Promise<Module>): Promise<Module> {
  for (let duration = FIRST_PAUSE; ; duration = Math.min(duration * 2, LONGEST_PAUSE)) {
    try {
      return await load()
    } catch (error) {
      if ((error as Error | null)?.name !== 'AsyncRequireError') throw error
      await pause(duration)
    }
  }
}
