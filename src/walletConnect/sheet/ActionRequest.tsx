import { useEffect, useState } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet } from 'react-native'
import { getTerms } from 'src/chain/fees'
import { type Payment, paymentKey } from 'src/chain/payments'
import { getPreparedTransaction } from 'src/chain/serializableTransactions'
import EstimatedNetworkFee from 'src/components/connected/EstimatedNetworkFee'
import Text from 'src/components/Text'
import type { Reason } from 'src/platform/walletConnect'
import SentNotice from 'src/send/SentNotice'
import { useDispatch, useSelector } from 'src/store/hooks'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { tokensListSelector } from 'src/tokens/selectors'
import { Logger } from 'src/utils/Logger'
import { quotable, quoted } from 'src/utils/text'
import { isPartOfSite } from 'src/utils/webAddress'
import { acceptRequest, denyRequest } from 'src/walletConnect/actions'
import {
  chainAgnosticActions,
  isTransactionAction,
  isTypedDataAction,
  MOST_PAYMENTS,
  RequestErrors,
  SERVER_ERROR,
} from 'src/walletConnect/consts'
import { getDisplayTextFromAction } from 'src/walletConnect/getDisplayTextFromAction'
import {
  paidBy,
  paymentsOf,
  paymentsOfPermit,
  saysAll,
  withTokens,
} from 'src/walletConnect/paymentsOf'
import { purposeOfRequest } from 'src/walletConnect/purposeOfRequest'
import {
  isMessage,
  kindOf,
  signedFor,
  signedParam,
  signInSiteOf,
} from 'src/walletConnect/requestParams'
import { sessionSelector } from 'src/walletConnect/selectors'
import ActionRequestPayload from 'src/walletConnect/sheet/ActionRequestPayload'
import DappsDisclaimer from 'src/walletConnect/sheet/DappsDisclaimer'
import { checkClaim, readableHost } from 'src/walletConnect/sheet/dappOrigin'
import { networkNamesOf } from 'src/walletConnect/sheet/networkNames'
import PayeeNotices from 'src/walletConnect/sheet/PayeeNotices'
import Payments from 'src/walletConnect/sheet/Payments'
import RequestContent from 'src/walletConnect/sheet/RequestContent'
import { useDappMetadata } from 'src/walletConnect/sheet/useDappMetadata'
import { useIsDappListed } from 'src/walletConnect/sheet/useIsDappListed'
import { useRenewedRequest } from 'src/walletConnect/sheet/useRenewedRequest'
import Warning from 'src/walletConnect/sheet/Warning'
import { typedDataOf } from 'src/walletConnect/typedData'
import type { ActionRequestParams } from 'src/walletConnect/types'
import { isNewRight, warningOf } from 'src/walletConnect/warningOf'
import { walletConnectChainIdToNetworkId } from 'src/web3/networkConfig'

const TAG = 'WalletConnectRequest/ActionRequestV2'

/** What has to be read anew when it changes. Prices may move the rest of the digits at each renewal. */
const termOf = (payment: Payment) =>
  paymentKey(payment) + Number(payment.amount).toPrecision(payment.comes ? 2 : 3)

/** A connected dapp asks for a signature or a transaction. */
export default function ActionRequest(asked: ActionRequestParams) {
  const {
    pendingAction: request,
    supportedChains,
    hasInsufficientGasFunds,
    feeCurrenciesSymbols,
    lackingToken,
    preparedTransaction,
    trial,
    mayPersonTake,
    prepareTransactionErrorMessage,
    isOutdated,
  } = useRenewedRequest(asked)
  const { t } = useTranslation()
  const dispatch = useDispatch()
  const session = useSelector((state) => sessionSelector(state, request.topic))
  const { url, dappName, dappImageUrl } = useDappMetadata(session?.peer.metadata)
  const { host, shownHost, isProven, isRefuted, isScam } = checkClaim(
    t,
    url,
    request.verifyContext,
    session?.verifyContext
  )
  const isListed = useIsDappListed(isRefuted ? '' : url, isProven)
  const { chainId, request: rpc } = request.params
  const networkId = walletConnectChainIdToNetworkId[chainId]
  const ofNetwork = { networkIds: networkId ? [networkId] : [], includePositionTokens: true }
  const tokens = useSelector((state) => tokensListSelector(state, ofNetwork))
  const [acceptedAt, setAcceptedAt] = useState<number>()
  useEffect(() => {
    if (!session) Logger.error(TAG, 'No active WallectConnect session could be found')
  }, [session])
  if (!session) return null

  const { method } = rpc
  const [networkName] = networkNamesOf([chainId])
  const { action, ...texts } = getDisplayTextFromAction(t, kindOf(rpc), dappName, networkName)
  const signInSite = readableHost(signInSiteOf(rpc))
  const isOther = !isPartOfSite(signInSite, host)
  // A name can't be compared with a host.
  const otherSite = signedFor(rpc) ?? (isOther ? quoted(signInSite) : '')
  const heading = {
    ...texts,
    dappImageUrl,
    dappHost: shownHost,
    testId: 'WalletConnectActionRequest',
  }
  const refuse = (reason: Reason) => dispatch(denyRequest(request, reason))
  const payload = (
    <ActionRequestPayload
      session={session}
      request={request}
      preparedTransaction={preparedTransaction}
    />
  )

  if (!supportedChains.includes(chainId) && !chainAgnosticActions.includes(method)) {
    return (
      <RequestContent
        {...heading}
        type="dismiss"
        onDismiss={() => refuse(RequestErrors.UNSUPPORTED_CHAINS)}
      >
        <Warning
          title={t('walletConnectRequest.unsupportedChain.title', { dappName, chainId })}
          description={t('walletConnectRequest.unsupportedChain.descriptionV1_74', {
            dappName,
            chainId,
            supportedNetworkNames: networkNamesOf(supportedChains).join(', '),
            count: supportedChains.length,
          })}
        />
      </RequestContent>
    )
  }

  const refuseForFunds = () => refuse(RequestErrors.INSUFFICIENT_FUNDS)
  if (lackingToken) {
    const values = { tokenSymbol: lackingToken }
    return (
      <RequestContent {...heading} type="dismiss" onDismiss={refuseForFunds}>
        {payload}
        <Warning
          title={t('sendEnterAmountScreen.insufficientBalanceWarning.title', values)}
          description={t('sendEnterAmountScreen.insufficientBalanceWarning.description', values)}
        />
      </RequestContent>
    )
  }

  if (hasInsufficientGasFunds) {
    return (
      <RequestContent {...heading} type="dismiss" onDismiss={refuseForFunds}>
        <Warning
          title={t('walletConnectRequest.notEnoughBalanceForGas.title')}
          description={t('walletConnectRequest.notEnoughBalanceForGas.description', {
            feeCurrencies: feeCurrenciesSymbols.join(', '),
          })}
        />
      </RequestContent>
    )
  }

  if (!preparedTransaction && isTransactionAction(method)) {
    const message = prepareTransactionErrorMessage ?? 'The transaction could not be prepared'
    return (
      <RequestContent
        {...heading}
        type="dismiss"
        onDismiss={() => refuse({ code: SERVER_ERROR, message })}
      >
        {payload}
        <Warning
          title={t('walletConnectRequest.failedToPrepareTransaction.title')}
          description={t('walletConnectRequest.failedToPrepareTransaction.description', {
            errorMessage: quotable(message),
          })}
        />
      </RequestContent>
    )
  }

  const payments = preparedTransaction
    ? paymentsOf(preparedTransaction, trial?.payments)
    : isTypedDataAction(method)
      ? paymentsOfPermit(typedDataOf(signedParam(rpc)))
      : []
  const listed = withTokens(payments, tokens)
  const warning =
    isScam || mayPersonTake || payments.length > MOST_PAYMENTS
      ? 'mayTakeMoney'
      : warningOf(rpc, listed, preparedTransaction, trial, isListed)
  const isCall = !!preparedTransaction && !saysAll(preparedTransaction, trial?.payments)
  const paid = paidBy(listed)
  // Dapps ask for it before they take the money, which "Send" would make look like paying twice.
  const isPermission = listed.some(isNewRight) && listed.every(({ payment }) => payment.isAllowance)
  // None says who asks: the dapp's own words would stand in it.
  const warnings = [
    warning && t(`walletConnectRequest.${warning}`),
    otherSite && t('walletConnectRequest.signInElsewhere', { site: otherSite }),
    // A thief's page may show the code of the very site. Many browsers leave the "www." out, too.
    signInSite &&
      !otherSite &&
      t('walletConnectRequest.checkSignIn', { site: quoted(signInSite.replace(/^www\./, '')) }),
    isMessage(rpc) && !signInSite && t('walletConnectRequest.unnamedSite'),
  ].flatMap((text) => text || [])
  const purpose = purposeOfRequest(t, rpc, listed, shownHost, warnings)
  return (
    <RequestContent
      {...heading}
      type="confirm"
      buttonText={isPermission ? t('allow') : action}
      buttonLoading={isOutdated}
      terms={
        preparedTransaction && {
          ...getTerms([getPreparedTransaction(preparedTransaction)]),
          payee: payments.map(termOf).join(),
        }
      }
      onAccept={() => {
        setAcceptedAt(Date.now())
        dispatch(acceptRequest(request, preparedTransaction, purpose, paid))
      }}
      onDeny={() => refuse(RequestErrors.USER_REJECTED)}
    >
      {networkId && <Payments payments={listed} isAll={!isCall || !!trial} isCall={isCall} />}
      {[...new Set(paid.map(({ address }) => address))].map((address) => (
        <PayeeNotices
          key={address}
          address={address}
          networkId={networkId}
          until={acceptedAt}
          isPerson={!isCall}
        />
      ))}
      {/* "It didn't arrive, allow it instead." */}
      {isPermission && <SentNotice address="" until={acceptedAt} />}
      {isCall && !warning && (
        <Text style={styles.asTried}>{t('walletConnectRequest.asTried')}</Text>
      )}
      {payload}
      {preparedTransaction && networkId && (
        <EstimatedNetworkFee
          isLoading={false}
          networkId={networkId}
          transactions={[preparedTransaction]}
        />
      )}
      {warnings.map((description) => (
        <Warning key={description} title={t('warning')} description={description} />
      ))}
      <DappsDisclaimer isDappListed={isListed && !isScam} />
    </RequestContent>
  )
}

const styles = StyleSheet.create({
  asTried: { ...typeScale.bodySmall, color: Colors.gray4 },
})
