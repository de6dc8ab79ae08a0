import { useTranslation } from 'react-i18next'
import InLineNotification, { NotificationVariant } from 'src/components/InLineNotification'
import { formatShortenedAddress } from 'src/recipients/recipient'
import type { TokenChoice } from 'src/send/types'
import type { TokenInfo } from 'src/tokens/types'
import { NETWORK_NAMES } from 'src/web3/networkNames'

interface Props extends TokenChoice {
  /** The one in which the payment is made or not at all. */
  token?: TokenInfo
}

/** What a payment that was asked for needs, when the payer has none of it. */
export default function AskedNotice({ token, networkId, unknownToken }: Props) {
  const { t } = useTranslation()
  const network = networkId && t('askedNetwork', { network: NETWORK_NAMES[networkId] })
  // The payer had chosen the token before.
  if (network && token && token.networkId !== networkId) {
    return <InLineNotification variant={NotificationVariant.Warning} description={network} />
  }
  const name = token
    ? `${token.symbol} (${NETWORK_NAMES[token.networkId]})`
    : unknownToken && formatShortenedAddress(unknownToken)
  return (
    <InLineNotification
      variant={NotificationVariant.Warning}
      title={name ? t('askedToken', { token: name }) : network}
      description={t('askedButNone')}
    />
  )
}
