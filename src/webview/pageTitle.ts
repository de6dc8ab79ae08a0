import type { WebViewNavigation } from 'src/platform/webView'
import { Logger } from 'src/utils/Logger'
import { redactUrl } from 'src/utils/redactUrl'
import { parseUrl } from 'src/utils/webAddress'

/** What the header calls a page. A blank keeps the place of what isn't known. */
export function pageTitle(
  { url, title, loading }: Pick<WebViewNavigation, 'url' | 'title' | 'loading'>,
  loadingText: string
) {
  if (typeof url !== 'string' || typeof title !== 'string') {
    Logger.error(
      'WebViewScreen',
      redactUrl(`could not parse url for screen header, with url ${url} and title ${title}`),
      new TypeError('The address or the title is missing')
    )
    return ' '
  }
  // Until a page has named its title, phones give its address in that place.
  const hasTitle = !loading && !!title && !parseUrl(title)?.hostname
  return hasTitle ? title : loadingText
}
