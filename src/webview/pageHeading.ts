import type { WebViewNavigation } from 'src/platform/webView'
import { Logger } from 'src/utils/Logger'
import { redactUrl } from 'src/utils/redactUrl'
import { parseUrl } from 'src/utils/webAddress'

/** What the header says of a page. A blank keeps the place of what isn't known. */
export function pageHeading(
  { url, title, loading }: Pick<WebViewNavigation, 'url' | 'title' | 'loading'>,
  loadingText: string
) {
  const subTitle = parseUrl(url)?.hostname || ' '
  if (typeof url !== 'string' || typeof title !== 'string') {
    Logger.error(
      'WebViewScreen',
      redactUrl(`could not parse url for screen header, with url ${url} and title ${title}`),
      new TypeError('The address or the title is missing')
    )
    return { title: ' ', subTitle }
  }
  // Until a page has named its title, phones give its address in that place.
  const hasTitle = !loading && !!title && !parseUrl(title)?.hostname
  return { title: hasTitle ? title : loadingText, subTitle }
}
