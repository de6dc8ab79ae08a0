import { Linking, Platform } from 'react-native'

interface PushClick {
  wzrk_dl?: string
  customExtras?: { wzrk_dl?: string }
}

const PUSH_CLICKED = 'CleverTapPushNotificationClicked'

/**
 * Tells the link that opened the app, and those that come while it runs. Only the links of our own
 * push messages count as secure. Gives the way to stop.
 */
export function followLinks(
  onLink: (url: string, isSecureOrigin: boolean) => void,
  onError: (error: unknown) => void
): () => void {
  // Both sources may tell the same link.
  let hasStartLink = false
  const onStartLink = (url: string | null, isSecureOrigin: boolean) => {
    if (!url || hasStartLink) return
    hasStartLink = true
    onLink(url, isSecureOrigin)
  }

  const client = import('src/platform/cleverTap').then(({ cleverTap }) => {
    // It answers with an error when no message opened the app.
    cleverTap?.getInitialUrl((error, url) => {
      if (!error) onStartLink(url as unknown as string | null, true)
      else if (!/initialUrl is (nil|null)/i.test(String(error))) onError(error)
    })
    cleverTap?.addListener(PUSH_CLICKED, (click: PushClick) => {
      const url = (Platform.OS === 'ios' ? click.customExtras : click)?.wzrk_dl
      if (url) onLink(url, true)
    })
    return cleverTap
  })
  client
    .catch(onError)
    .then(() => Linking.getInitialURL())
    .then((url) => onStartLink(url, false), onError)
  const subscription = Linking.addEventListener('url', ({ url }) => onLink(url, false))

  return () => {
    subscription.remove()
    client.then((cleverTap) => cleverTap?.removeListener(PUSH_CLICKED), onError)
  }
}
