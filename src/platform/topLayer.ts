import { backButton } from 'src/platform/backButton'

/**
 * For what opens over the screen: Android's back button closes it. Takes an element that stands first in it, and
 * gives what to call when it closes. That nothing beneath is read out, the phone sees to.
 */
export function openLayer(_start: unknown, close: () => void): () => void {
  const subscription = backButton.addHandler(() => {
    close()
    return true
  })
  return subscription.remove
}
