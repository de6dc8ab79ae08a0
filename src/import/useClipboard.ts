import { useEffect, useState } from 'react'
import { AppState } from 'react-native'
import { deviceIsIos14OrNewer } from 'src/components/withPasteAware'
import { clipboard } from 'src/platform/clipboard'
import { ensureError } from 'src/utils/ensureError'
import { Logger } from 'src/utils/Logger'

const CHECK_EVERY_MS = 1000

/**
 * Watches the clipboard for as long as the screen shows. Where the phone tells the user about every
 * read, only whether there is text is known (the first value), and its content (the second) stays empty.
 */
export function useClipboard(): [boolean, string, () => Promise<string>] {
  const [hasText, setHasText] = useState(false)
  const [content, setContent] = useState('')

  useEffect(() => {
    let isMounted = true
    const check = async () => {
      try {
        if (deviceIsIos14OrNewer()) {
          const found = await clipboard.hasText()
          if (isMounted) setHasText(found)
        } else {
          const text = await clipboard.peek()
          if (isMounted) setContent(text)
        }
      } catch (error) {
        Logger.error('useClipboard', 'Error checking clipboard contents', ensureError(error))
      }
    }
    const subscription = AppState.addEventListener('change', check)
    const timer = setInterval(check, CHECK_EVERY_MS)
    void check()
    return () => {
      isMounted = false
      subscription.remove()
      clearInterval(timer)
    }
  }, [])

  return [hasText, content, clipboard.read]
}
