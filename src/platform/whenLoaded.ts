import { growingPause, pause } from 'src/utils/waiting'

/**
 * For code that loads once, in the background: a browser on a bad connection asks for it until it
 * arrives. Any other failure is passed on.
 */
export async function whenLoaded<Module>(load: () => Promise<Module>): Promise<Module> {
  const pauses = growingPause(500, 8000)
  while (true) {
    try {
      return await load()
    } catch (error) {
      if ((error as Error | null)?.name !== 'AsyncRequireError') throw error
      await pause(pauses.next())
    }
  }
}
