import type { Ref } from 'react'
import { Platform, StyleSheet } from 'react-native'
import {
  PlatformWebView,
  type WebViewErrorEvent,
  type WebViewHandle,
  type WebViewProps,
} from 'src/platform/webView'
import { Logger } from 'src/utils/Logger'

interface Props extends WebViewProps {
  ref?: Ref<WebViewHandle>
}

export default function WebView({ style, onError, ...props }: Props) {
  const handleError = (event: WebViewErrorEvent) => {
    const { domain, code, description, url } = event.nativeEvent
    Logger.error(
      'WebView',
      `Error: domain:${domain}, code:${code}, description:${description}, url:${url}`
    )
    onError?.(event)
  }
  return (
    <PlatformWebView
      testID="WebView"
      decelerationRate="normal"
      {...props}
      style={[style, needsLayer && styles.layer]}
      onError={handleError}
    />
  )
}

// From this level on, Android crashes while it draws some pages into a fully opaque web view.
const needsLayer = Platform.OS === 'android' && Platform.Version >= 28

const styles = StyleSheet.create({
  layer: { opacity: 0.99 },
})
