import { useTranslation } from 'react-i18next'
import { activeDappSelector } from 'src/dapps/selectors'
import type { DappMetadata } from 'src/platform/walletConnect'
import { isDisguise } from 'src/recipients/recipient'
import { useSelector } from 'src/store/hooks'
import { quoted } from 'src/utils/text'
import { parseUrl } from 'src/utils/webAddress'
import { isOwnHost, originOf, readableHost } from 'src/walletConnect/sheet/dappOrigin'

/** The name and the picture of a dapp, also of one that gives none. In a sentence it goes by its `dappName`. */
export function useDappMetadata(metadata?: DappMetadata | null) {
  const { t } = useTranslation()
  const activeDapp = useSelector(activeDappSelector)
  if (!metadata) return { url: '', name: '', dappName: '', dappImageUrl: '' }

  const { url, icons } = metadata
  const origin = originOf(url)
  const openName =
    origin && activeDapp && origin === originOf(activeDapp.dappUrl) && activeDapp.name
  const { host = '', hostname } = parseUrl(url) ?? {}
  const isOurs = isOwnHost(host) || isDisguise(host) // nobody asks in the wallet's own name
  const name = metadata.name || openName || (isOurs ? t('unknown') : readableHost(hostname))
  return {
    url,
    name,
    dappName: quoted(name),
    dappImageUrl: icons[0] || `${url}/favicon.ico`,
  }
}
