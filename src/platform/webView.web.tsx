import { useEffect, useEffectEvent, useImperativeHandle, useRef, useState } from 'react'
import { StyleSheet, View } from 'react-native'
import type {
  PlatformWebView as PhoneWebView,
  WebViewErrorEvent,
  WebViewMessageEvent,
} from 'src/platform/webView'
import { Logger } from 'src/utils/Logger'

const TAG = 'platform/webView'

/**
 * A frame in the page. The browser keeps the inside of another site's frame to itself, so the address
 * reported is the one that was opened, its history is unknown, and no script can be run in it.
 */
export const PlatformWebView: typeof PhoneWebView = ({
  ref,
  source,
  style,
  testID,
  startInLoadingState,
  renderLoading,
  onLoadStart,
  onLoad,
  onLoadEnd,
  onError,
  onMessage,
  onNavigationStateChange,
}) => {
  const frame = useRef<HTMLIFrameElement>(null)
  const [isLoading, setIsLoading] = useState(true)
  // A new key makes a new frame: the only way to reload another site's page.
  const [loads, setLoads] = useState(0)

  const uri = source && 'uri' in source ? source.uri : undefined
  const html = source && 'html' in source ? source.html : undefined
  const url = uri ?? 'about:srcdoc'
  const event = { url, title: '', loading: isLoading, canGoBack: false, canGoForward: false }
  const wrap = <Event,>(nativeEvent: object) => ({ nativeEvent }) as Event

  const reportStart = useEffectEvent(() => {
    onLoadStart?.(wrap({ ...event, loading: true }))
    onNavigationStateChange?.({
      ...event,
      loading: true,
      navigationType: 'other',
      lockIdentifier: 0,
    })
  })
  // biome-ignore lint/correctness/useExhaustiveDependencies: each of them starts a load
  useEffect(() => reportStart(), [url, html, loads])

  const receive = useEffectEvent((message: MessageEvent) => {
    if (message.source === frame.current?.contentWindow && typeof message.data === 'string') {
      onMessage?.(wrap<WebViewMessageEvent>({ ...event, data: message.data }))
    }
  })
  useEffect(() => {
    window.addEventListener('message', receive)
    return () => window.removeEventListener('message', receive)
  }, [])

  useImperativeHandle(ref, () => ({
    goBack: () => {},
    goForward: () => {},
    stopLoading: () => {},
    reload: () => {
      setIsLoading(true)
      setLoads((count) => count + 1)
    },
    injectJavaScript: () => {
      Logger.warn(TAG, 'A browser runs no scripts in the pages of other sites')
    },
  }))

  const handleLoad = () => {
    setIsLoading(false)
    const loaded = { ...event, loading: false }
    onLoad?.(wrap(loaded))
    onLoadEnd?.(wrap(loaded))
    onNavigationStateChange?.({ ...loaded, navigationType: 'other', lockIdentifier: 0 })
  }
  const handleError = () =>
    onError?.(wrap<WebViewErrorEvent>({ ...event, code: -1, description: 'Could not be loaded' }))

  return (
    <View style={[styles.container, style]} testID={testID}>
      <iframe
        key={loads}
        ref={frame}
        src={uri}
        srcDoc={html}
        title={url}
        onLoad={handleLoad}
        onError={handleError}
        // A page of our own origin must not reach into the wallet.
        sandbox={`allow-scripts allow-forms allow-popups ${isForeign(uri) ? 'allow-same-origin' : ''}`}
        style={{ border: 0, width: '100%', height: '100%' }}
      />
      {startInLoadingState && isLoading && <View style={styles.loading}>{renderLoading?.()}</View>}
    </View>
  )
}

function isForeign(uri: string | undefined) {
  return !!uri && new URL(uri, window.location.href).origin !== window.location.origin
}

const styles = StyleSheet.create({
  container: { flex: 1 },
  loading: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
})
