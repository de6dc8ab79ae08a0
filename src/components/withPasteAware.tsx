import { type ComponentType, useEffect, useEffectEvent, useState } from 'react'
import { AppState, Platform } from 'react-native'
import { clipboard } from 'src/platform/clipboard'
import { ensureError } from 'src/utils/ensureError'
import { Logger } from 'src/utils/Logger'

const TAG = 'WithPasteAware'
const CHECK_EVERY_MS = 1000

export interface PasteAwareInput {
  /** Decides whether the clipboard's text is worth offering. */
  shouldShowClipboard: (text: string) => boolean
  value?: string
  onChangeText: (text: string) => void
}

export interface PasteOffer {
  isPasteIconVisible: boolean
  onPressPaste: () => Promise<void>
  /** Null where the clipboard is not read before the user asks for it. */
  clipboardContent: string | null
}

/** From this version on, iOS tells the user about every read of the clipboard. */
export function deviceIsIos14OrNewer(): boolean {
  return Platform.OS === 'ios' && Number.parseFloat(Platform.Version) >= 14
}

const nothing = { isPasteIconVisible: false, clipboardContent: null }

/** Tells the component whether the clipboard holds something that its user may want to paste. */
export function withPasteAware<Props extends object>(
  Component: ComponentType<Props & PasteAwareInput & PasteOffer>
) {
  return function WithPasteAware(props: Props & PasteAwareInput) {
    const { shouldShowClipboard, value, onChangeText } = props
    const [offer, setOffer] = useState<Omit<PasteOffer, 'onPressPaste'>>(nothing)

    const findOffer = useEffectEvent(async () => {
      if (deviceIsIos14OrNewer()) {
        return { isPasteIconVisible: await clipboard.hasText(), clipboardContent: null }
      }
      const text = await clipboard.peek()
      return isWorthPasting(text) ? { isPasteIconVisible: true, clipboardContent: text } : nothing
    })
    const isWorthPasting = useEffectEvent((text: string) => {
      const isInField = !!value && text.toLowerCase().includes(value.toLowerCase())
      return !!text && !isInField && shouldShowClipboard(text)
    })

    useEffect(() => {
      let isMounted = true
      const checkClipboardContents = async () => {
        try {
          const found = await findOffer()
          if (isMounted) {
            setOffer(found)
          }
        } catch (error) {
          Logger.warn(TAG, 'Error checking clipboard contents', ensureError(error))
        }
      }
      const subscription = AppState.addEventListener('change', checkClipboardContents)
      const timer = setInterval(checkClipboardContents, CHECK_EVERY_MS)
      checkClipboardContents()
      return () => {
        isMounted = false
        subscription.remove()
        clearInterval(timer)
      }
    }, [])

    const onPressPaste = async () => {
      try {
        const text = offer.clipboardContent || (await clipboard.read())
        if (text) {
          setOffer(nothing)
          onChangeText(text)
        } else {
          Logger.warn(TAG, 'Attempted to paste but clipboard content empty. Should never happen.')
        }
      } catch (error) {
        Logger.warn(TAG, 'Error reading the clipboard', ensureError(error))
      }
    }

    return <Component {...props} {...offer} onPressPaste={onPressPaste} />
  }
}
