import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { WebViewEvents } from 'src/analytics/Events'
import { navigateToURI } from 'src/utils/linking'

export function openInBrowser(currentUrl: string) {
  navigateToURI(currentUrl)
  AppAnalytics.track(WebViewEvents.webview_open_in_browser, { currentUrl })
}
