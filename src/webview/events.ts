import type { WebViewEvents } from 'src/analytics/Events'

export interface WebViewEventProperties {
  [WebViewEvents.webview_more_options]: { currentUrl: string }
  [WebViewEvents.webview_open_in_browser]: { currentUrl: string }
}
