import { Linking, Platform } from 'react-native'
import { wasRestarted } from 'src/platform/restart'

const PUSH_CLICKED = 'CleverTapPushNotificationClicked'

/** Within this time, in ms, a tap on a message is told by all its ways, also while a slow phone starts. */
const SAME_TAP_MS = 5000

/**
 * Tells the link that opened the app, and those that come while it runs. Only the links of our own
 * push messages count as secure. Gives the way to stop.
 */
export function followLinks(
  onLink: (url: string, isSecureOrigin: boolean) => void,
  onError: (error: unknown) => void
): () => void {
  let last: { url: string; isSecureOrigin: boolean; time: number } | undefined
  const tell = (url: string | null | undefined, isSecureOrigin: boolean) => {
    // The system tells the link of a tapped message as well.
    const isTold = last?.isSecureOrigin && last.url === url && Date.now() - last.time < SAME_TAP_MS
    if (!url || isTold) return
    last = { url, isSecureOrigin, time: Date.now() }
    onLink(url, isSecureOrigin)
  }

  const client = import('src/platform/cleverTap').then(({ cleverTap }) => {
    cleverTap?.addListener(PUSH_CLICKED, (click: { wzrk_dl?: string }) => tell(click.wzrk_dl, true))
    return cleverTap
  })
  /** The phone tells the link that opened the app again to a script that has started anew. */
  const readStartLinks = async () => {
    const cleverTap = await client.catch(onError)
    if (await wasRestarted()) return
    // On Android it would give any link, whoever sent it, and a message's comes as a click.
    if (Platform.OS === 'ios') {
      // It answers with an error when no message opened the app.
      cleverTap?.getInitialUrl((error, url) => {
        if (!error) tell(url as unknown as string | null, true)
        else if (!/initialUrl is nil/i.test(String(error))) onError(error)
      })
    }
    const url = await Linking.getInitialURL()
    // One that came as the app started is told as an event, too.
    if (url !== last?.url) tell(url, false)
  }
  readStartLinks().catch(onError)
  const subscription = Linking.addEventListener('url', ({ url }) => tell(url, false))

  return () => {
    subscription.remove()
    client.then((cleverTap) => cleverTap?.removeListener(PUSH_CLICKED), onError)
  }
}
