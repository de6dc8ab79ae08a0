// A .tsx like the browser's file: the bundler takes any .ts before a .web.tsx.
import type { ComponentType, Ref } from 'react'
import { WebView, type WebViewProps } from 'react-native-webview'

export type { WebViewMessageEvent, WebViewNavigation, WebViewProps } from 'react-native-webview'
export type { WebViewErrorEvent } from 'react-native-webview/lib/WebViewTypes'

/** What the owner of a web view holds: it can go back and forward, reload, and run a script in the page. */
export type WebViewHandle = Pick<
  WebView,
  'goBack' | 'goForward' | 'reload' | 'stopLoading' | 'injectJavaScript'
>

export const PlatformWebView: ComponentType<WebViewProps & { ref?: Ref<WebViewHandle> }> =
  WebView as never
