import { useTranslation } from 'react-i18next'
import type { Namespaces } from 'src/platform/walletConnect'
import { isSupportedAction, isSupportedEvent } from 'src/walletConnect/consts'
import Warning from 'src/walletConnect/sheet/Warning'

interface Props {
  namespacesToApprove: Namespaces
  supportedChains: string[]
  supportedNetworkNames: string
  dappName: string
}

/** The gravest thing that the dapp counts on and the wallet doesn't serve. */
export default function NamespacesWarning({
  namespacesToApprove,
  supportedChains,
  supportedNetworkNames,
  dappName,
}: Props) {
  const { t } = useTranslation()
  const { chains = [], methods = [], events = [] } = namespacesToApprove.eip155 ?? {}

  if (!chains.some((chain) => supportedChains.includes(chain))) {
    return (
      <Warning
        title={t('walletConnectRequest.session.warnUnsupportedChains.title')}
        description={t('walletConnectRequest.session.warnUnsupportedChains.descriptionV1_74', {
          dappName,
          supportedNetworkNames,
          count: supportedChains.length,
        })}
      />
    )
  }
  if (!methods.every(isSupportedAction)) {
    return (
      <Warning
        title={t('walletConnectRequest.session.warnSomeUnsupportedMethods.title')}
        description={t('walletConnectRequest.session.warnSomeUnsupportedMethods.description', {
          dappName,
        })}
      />
    )
  }
  if (!events.every(isSupportedEvent)) {
    return (
      <Warning
        title={t('walletConnectRequest.session.warnSomeUnsupportedEvents.title')}
        description={t('walletConnectRequest.session.warnSomeUnsupportedEvents.description', {
          dappName,
        })}
      />
    )
  }
  return null
}
