// A .tsx like the browser's file: the bundler takes any .ts before a .web.tsx.
import type { ComponentType, Ref } from 'react'
import { type WebViewProps as OwnProps, WebView } from 'react-native-webview'

export type { WebViewMessageEvent, WebViewNavigation } from 'react-native-webview'
export type { WebViewErrorEvent } from 'react-native-webview/lib/WebViewTypes'

export interface WebViewProps extends OwnProps {
  /**
   * In a browser any page in the frame could read the scripts. With this they go to one origin alone,
   * and the start script comes just after the page's own. A phone's pages can't read scripts, but each
   * runs them: a script has to check where it is.
   */
  scriptOrigin?: string
}

/** What the owner of a web view holds: it can go back and forward, reload, and run a script in the page. */
export type WebViewHandle = Pick<
  WebView,
  'goBack' | 'goForward' | 'reload' | 'stopLoading' | 'injectJavaScript'
>

export const PlatformWebView: ComponentType<WebViewProps & { ref?: Ref<WebViewHandle> }> =
  WebView as never
