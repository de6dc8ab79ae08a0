import { Linking, Platform } from 'react-native'
import { wasRestarted } from 'src/platform/restart'

const PUSH_CLICKED = 'CleverTapPushNotificationClicked'

/**
 * Tells the link that opened the app, and those that come while it runs. Only the links of our own push
 * messages count as secure; the system tells them as well, like anybody's. Gives the way to stop.
 * @param skipsStart whether to leave out the link that opened the app. A page forgets its own by itself.
 * @param _isPinAsked whether a pad is in front of what a link opens.
 */
export function followLinks(
  onLink: (url: string, isSecureOrigin: boolean) => void,
  onError: (error: unknown) => void,
  skipsStart: () => Promise<boolean>,
  _isPinAsked: () => boolean
): () => void {
  let last: string | undefined
  const tell = (url: string | null | undefined, isSecureOrigin: boolean) => {
    if (!url) return
    last = url
    onLink(url, isSecureOrigin)
  }
  /** A link that came as the app started may have been told as an event already. */
  const tellStart = (url: string | null, isSecureOrigin: boolean) => {
    if (url !== last) tell(url, isSecureOrigin)
  }

  const client = import('src/platform/cleverTap').then(({ cleverTap }) => {
    cleverTap?.addListener(PUSH_CLICKED, (click: { wzrk_dl?: string }) => tell(click.wzrk_dl, true))
    return cleverTap
  })
  const readStartLinks = async () => {
    const cleverTap = await client.catch(onError)
    // A script that has started anew is told the links that opened the app before.
    if ((await wasRestarted()) || (await skipsStart())) return
    // On Android the client gives any link that opened the app, whoever sent it. A message's comes as a click.
    if (Platform.OS === 'ios') {
      // The client answers with an error when no message opened the app.
      cleverTap?.getInitialUrl((error, url) => {
        if (!error) tellStart(url as unknown as string | null, true)
        else if (!/initialUrl is nil/i.test(String(error))) onError(error)
      })
    }
    tellStart(await Linking.getInitialURL(), false)
  }
  readStartLinks().catch(onError)
  const subscription = Linking.addEventListener('url', ({ url }) => tell(url, false))

  return () => {
    subscription.remove()
    client.then((cleverTap) => cleverTap?.removeListener(PUSH_CLICKED), onError)
  }
}
