/*
 * Tells the user that a transfer is completed, or that its payment is still being processed. The
 * status selects one set of icon, texts and analytics events, and the rest of the section is the
 * same for both. A withdrawal also gets a link to the block explorer, which opens the payment if
 * its hash is known and the wallet's address if not. The only other way on is the button that
 * leads home, so nothing here can start the transfer again.
 */
import { useTranslation } from 'react-i18next'
import { StyleSheet } from 'react-native'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { FiatExchangeEvents } from 'src/analytics/Events'
import Button, { BtnSizes, BtnTypes } from 'src/components/Button'
import Text from 'src/components/Text'
import Touchable from 'src/components/Touchable'
import { transferProperties } from 'src/fiatconnect/chosenQuote'
import type { TransferParams } from 'src/fiatconnect/routes'
import StatusMessage from 'src/fiatconnect/StatusMessage'
import { type FiatConnectTransfer, SendingTransferStatus } from 'src/fiatconnect/types'
import { getSettlementTimeString, SettlementTime } from 'src/fiatExchanges/quotes/settlement'
import { CICOFlow } from 'src/fiatExchanges/types'
import Checkmark from 'src/icons/Checkmark'
import CircledIcon from 'src/icons/CircledIcon'
import ClockIcon from 'src/icons/ClockIcon'
import OpenLinkIcon from 'src/icons/OpenLinkIcon'
import { navigate, navigateHome } from 'src/navigator/NavigationService'
import { Screens } from 'src/navigator/Screens'
import { useSelector } from 'src/store/hooks'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'
import { blockExplorerUrls } from 'src/web3/blockExplorers'
import { networkConfig } from 'src/web3/networkConfig'
import { walletAddressSelector } from 'src/web3/selectors'

/**
 * Translation keys by the kind of settlement estimate. The ones with X or Y in their name need the
 * numbers that come with the estimate, which t fills in below.
 */
const settlementTexts = {
  [SettlementTime.LESS_THAN_ONE_HOUR]: 'fiatConnectStatusScreen.success.descriptionWithin1Hour',
  [SettlementTime.LESS_THAN_X_HOURS]: 'fiatConnectStatusScreen.success.descriptionWithinXHours',
  [SettlementTime.X_TO_Y_HOURS]: 'fiatConnectStatusScreen.success.descriptionInXtoYHours',
  [SettlementTime.LESS_THAN_X_DAYS]: 'fiatConnectStatusScreen.success.descriptionWithinXDays',
  [SettlementTime.X_TO_Y_DAYS]: 'fiatConnectStatusScreen.success.descriptionXtoYDays',
} as const

type Props = TransferParams & Pick<FiatConnectTransfer, 'status' | 'txHash'>

/** The transfer is under way, or its payment may be. */
export default function SuccessOrProcessingSection(props: Props) {
  const { flow, normalizedQuote, status, txHash } = props
  const { t } = useTranslation()
  const walletAddress = useSelector(walletAddressSelector)
  // The hash is null for a purchase and for a payment still in process, and both events below
  // report it as it is.
  const properties = { ...transferProperties(props), txHash }
  // Splits the result into the text's key and the remaining values, which are passed to t as its
  // parameters. If the estimate yields no key, the base description is used, which names no
  // particular time.
  const { timeString = 'fiatConnectStatusScreen.success.baseDescription', ...bounds } =
    getSettlementTimeString(normalizedQuote.getTimeEstimation(), settlementTexts)
  // Icon and the two event names are taken out, so that texts holds just title and description and
  // can be spread into StatusMessage. The settlement time appears only for Completed: while the
  // payment may still fail, no time is promised.
  const { Icon, viewEvent, continueEvent, ...texts } =
    status === SendingTransferStatus.Completed
      ? ({
          Icon: Checkmark,
          title: t('fiatConnectStatusScreen.success.title'),
          description: t(timeString, bounds),
          viewEvent: FiatExchangeEvents.cico_fc_transfer_success_view_tx,
          continueEvent: FiatExchangeEvents.cico_fc_transfer_success_complete,
        } as const)
      : ({
          Icon: ClockIcon,
          title: t('fiatConnectStatusScreen.txProcessing.title'),
          description: t('fiatConnectStatusScreen.txProcessing.description'),
          viewEvent: FiatExchangeEvents.cico_fc_transfer_processing_view_tx,
          continueEvent: FiatExchangeEvents.cico_fc_transfer_processing_continue,
        } as const)

  const openExplorer = () => {
    AppAnalytics.track(viewEvent, properties)
    // The default network's explorer fits, because the transfer saga refuses to withdraw a token
    // that it knows to be on another network.
    const { baseTxUrl, baseAddressUrl } = blockExplorerUrls[networkConfig.defaultNetworkId]
    // A payment in process has no hash in the store, so the wallet's own page is opened, where the
    // payment can show up once it is mined.
    const uri = txHash ? baseTxUrl + txHash : baseAddressUrl + walletAddress
    navigate(Screens.WebViewScreen, { uri })
  }
  // Completed and processing transfers are tracked under different events, though both end at
  // home.
  const finish = () => {
    AppAnalytics.track(continueEvent, properties)
    navigateHome()
  }

  // The link depends on the flow and not on the hash: a purchase involves no payment from this
  // wallet, so there would be nothing of the user's to look up.
  return (
    <StatusMessage
      {...texts}
      picture={
        <CircledIcon style={styles.icon}>
          <Icon color={Colors.white} width={22} height={22} />
        </CircledIcon>
      }
    >
      {flow === CICOFlow.CashOut && (
        <Touchable onPress={openExplorer} style={styles.link} testID="txDetails">
          <Text style={styles.linkText}>{t('fiatConnectStatusScreen.success.viewOnCeloScan')}</Text>
          <OpenLinkIcon color={Colors.gray4} />
        </Touchable>
      )}
      <Button
        text={t('fiatConnectStatusScreen.success.continue')}
        type={BtnTypes.SECONDARY}
        size={BtnSizes.MEDIUM}
        onPress={finish}
        testID="Continue"
      />
    </StatusMessage>
  )
}

const styles = StyleSheet.create({
  icon: { alignSelf: 'center' },
  link: { flexDirection: 'row', alignItems: 'center', gap: Spacing.Smallest8, minHeight: 44 },
  linkText: { ...typeScale.bodyMedium, color: Colors.gray4, flexShrink: 1 },
})
