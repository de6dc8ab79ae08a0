import { useTranslation } from 'react-i18next'
import Text from 'src/components/Text'
import { SentryTransactionHub } from 'src/sentry/SentryTransactionHub'
import { SentryTransaction } from 'src/sentry/SentryTransactions'
import { useDispatch, useSelector } from 'src/store/hooks'
import { typeScale, wholeAddress } from 'src/styles/fonts'
import { acceptSession, denySession } from 'src/walletConnect/actions'
import { Reasons } from 'src/walletConnect/consts'
import { checkClaim } from 'src/walletConnect/sheet/dappOrigin'
import NamespacesWarning from 'src/walletConnect/sheet/NamespacesWarning'
import NetworkChips from 'src/walletConnect/sheet/NetworkChips'
import { networkNamesOf } from 'src/walletConnect/sheet/networkNames'
import RequestContent from 'src/walletConnect/sheet/RequestContent'
import { useDappMetadata } from 'src/walletConnect/sheet/useDappMetadata'
import Warning from 'src/walletConnect/sheet/Warning'
import type { SessionRequestParams } from 'src/walletConnect/types'
import { currentAccountSelector } from 'src/web3/selectors'

/** A dapp asks to connect. */
export default function SessionRequest({
  pendingSession,
  namespacesToApprove,
  supportedChains,
}: SessionRequestParams) {
  const { t } = useTranslation()
  const dispatch = useDispatch()
  const address = useSelector(currentAccountSelector)
  const { url, dappName, dappImageUrl } = useDappMetadata(pendingSession.params.proposer.metadata)
  const supportedNetworkNames = networkNamesOf(supportedChains).join(', ')
  const heading = {
    dappImageUrl,
    dappHost: checkClaim(url, pendingSession.verifyContext).host,
    title: t('connectToWallet', { dappName }),
    description: t('shareInfo'),
    testId: 'WalletConnectSessionRequest',
  }

  if (!namespacesToApprove) {
    return (
      <RequestContent
        {...heading}
        type="dismiss"
        onDismiss={() => dispatch(denySession(pendingSession, Reasons.UNSUPPORTED_NAMESPACE_KEY))}
      >
        <Warning
          title={t('walletConnectRequest.session.failUnsupportedNamespace.title')}
          description={t('walletConnectRequest.session.failUnsupportedNamespace.descriptionV1_74', {
            dappName,
            supportedNetworkNames,
            count: supportedChains.length,
          })}
        />
      </RequestContent>
    )
  }

  const chains = namespacesToApprove.eip155?.chains ?? []
  const networkNames = networkNamesOf(chains.filter((id) => supportedChains.includes(id))).sort()
  const accept = () => {
    SentryTransactionHub.startTransaction(SentryTransaction.wallet_connect_connection)
    dispatch(acceptSession(pendingSession, namespacesToApprove))
  }
  return (
    <RequestContent
      {...heading}
      type="confirm"
      onAccept={accept}
      onDeny={() => dispatch(denySession(pendingSession, Reasons.USER_REJECTED))}
      buttonText={t('walletConnectRequest.connectWalletAction')}
      requestDetails={[
        {
          label: t('address'),
          value: <Text style={[typeScale.labelSemiBoldSmall, wholeAddress]}>{address}</Text>,
        },
        {
          label: t('walletConnectRequest.networksList'),
          value: networkNames.length > 0 ? <NetworkChips networkNames={networkNames} /> : null,
        },
      ]}
    >
      <NamespacesWarning
        namespacesToApprove={namespacesToApprove}
        supportedChains={supportedChains}
        supportedNetworkNames={supportedNetworkNames}
        dappName={dappName}
      />
    </RequestContent>
  )
}
