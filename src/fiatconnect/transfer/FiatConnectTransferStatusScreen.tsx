/*
 * Shows how a transfer stands, driven by the status in the store, which the transfer saga sets.
 * Each change of status picks the body, the header and what the back button does. While the
 * transfer is being sent there is a spinner and no way out; a failure offers another try, support
 * or the way home; a completed or processing transfer gets SuccessOrProcessingSection. A cancelled
 * one shows nothing of its own and returns to the review. The ways back to the review go through
 * reviewAgain, which asks for a new quote.
 */
import type {
  NativeStackNavigationOptions,
  NativeStackScreenProps,
} from '@react-navigation/native-stack'
import { useEffect, useLayoutEffect, useState } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet } from 'react-native'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { FiatExchangeEvents } from 'src/analytics/Events'
import Text from 'src/components/Text'
import { transferProperties } from 'src/fiatconnect/chosenQuote'
import FailureMessage from 'src/fiatconnect/FailureMessage'
import type { TransferParams } from 'src/fiatconnect/routes'
import { fiatConnectTransferSelector } from 'src/fiatconnect/selectors'
import SuccessOrProcessingSection from 'src/fiatconnect/transfer/SuccessOrProcessingSection'
import { SendingTransferStatus } from 'src/fiatconnect/types'
import { useBackPress } from 'src/fiatconnect/useBackPress'
import Waiting from 'src/fiatconnect/Waiting'
import { CICOFlow } from 'src/fiatExchanges/types'
import { translator } from 'src/i18n/translator'
import BackButton from 'src/navigator/headers/BackButton'
import HeaderTitleWithSubtitle from 'src/navigator/headers/HeaderTitleWithSubtitle'
import { emptyHeader, noHeaderGestureDisabled } from 'src/navigator/headers/presets'
import TopBarTextButton from 'src/navigator/headers/TopBarTextButton'
import { navigate, navigateHome } from 'src/navigator/NavigationService'
import { navigationTheme } from 'src/navigator/navigationTheme'
import { Screens } from 'src/navigator/Screens'
import type { StackParamList } from 'src/navigator/types'
import { useSelector } from 'src/store/hooks'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { useOnMount } from 'src/utils/useOnMount'

type Props = NativeStackScreenProps<StackParamList, Screens.FiatConnectTransferStatus>

/** In ms: from then on the spinner needs a word. */
const LONG_WAIT = 8000

const { Sending, Failed, Cancelled, Completed } = SendingTransferStatus

/**
 * The type stays a literal, so keys built from it can be checked. A purchase gives
 * 'fiatConnectStatusScreen.cashIn', to which callers add '.cancel' or '.contactSupportPrefill'.
 */
const textsOf = (flow: CICOFlow) =>
  `fiatConnectStatusScreen.${flow === CICOFlow.CashIn ? 'cashIn' : 'cashOut'}` as const

export default function FiatConnectTransferStatusScreen({ route: { params }, navigation }: Props) {
  // With no transfer in the store the screen counts as sending, so it opens on the spinner.
  const { status = Sending, txHash = null } = useSelector(fiatConnectTransferSelector) ?? {}

  // A layout effect, so that the header changes together with the body and not one frame later.
  useLayoutEffect(() => {
    navigation.setOptions(headerFor(status, params))
  }, [navigation, status, params])
  useEffect(() => {
    // Closing the PIN pad is a choice and no error, so this goes back without the retry event that
    // onBack tracks.
    if (status === Cancelled) reviewAgain(params)
  }, [status, params])
  // The review lies below, and would offer once more what is paid or may be.
  useBackPress(() => {
    // While sending, the press is taken but does nothing: useBackPress reports it as handled,
    // which keeps the user here until the outcome is known. After a failure it acts like the
    // header's back button, otherwise it leads home.
    if (status === Failed) onBack(params)
    else if (status !== Sending) navigateHome()
  })

  // Cancelled keeps the spinner, because the effect above leaves for the review only after this
  // render.
  if (status === Sending || status === Cancelled) return <SendingSection />
  if (status === Failed) return <FailureSection {...params} />
  return <SuccessOrProcessingSection {...params} status={status} txHash={txHash} />
}

FiatConnectTransferStatusScreen.navigationOptions = noHeaderGestureDisabled

/** With a new quote: the provider may hold the old one for used. */
const reviewAgain = (params: TransferParams) =>
  navigate(Screens.FiatConnectReview, { ...params, shouldRefetchQuote: true })

/**
 * Shared by the header's back button, the device's back button and the retry button, so that all
 * three track the same event before they return to the review.
 */
function onBack(params: TransferParams) {
  AppAnalytics.track(FiatExchangeEvents.cico_fc_transfer_error_retry, transferProperties(params))
  reviewAgain(params)
}

/**
 * Completed has a title but no back button, since the review must not be reached again. Failed has
 * both back and cancel. Sending, Cancelled and TxProcessing show no header.
 */
function headerFor(
  status: SendingTransferStatus,
  params: TransferParams
): NativeStackNavigationOptions {
  if (status === Completed) {
    const title = translator.t('fiatConnectStatusScreen.success.header')
    return {
      ...emptyHeader,
      // A function that renders nothing replaces the default back button, which leaving the option
      // out might bring back.
      headerLeft: () => null,
      headerTitle: () => <HeaderTitleWithSubtitle title={title} />,
    }
  }
  if (status !== Failed) return noHeaderGestureDisabled
  return {
    ...emptyHeader,
    headerLeft: () => <BackButton onPress={() => onBack(params)} testID="Back" />,
    headerRight: () => (
      <TopBarTextButton
        title={translator.t(`${textsOf(params.flow)}.cancel`)}
        titleStyle={styles.cancel}
        onPress={() => navigateHome()}
        eventName={FiatExchangeEvents.cico_fc_transfer_error_cancel}
        eventProperties={transferProperties(params)}
        testID="Cancel"
      />
    ),
  }
}

function SendingSection() {
  const { t } = useTranslation()
  const [isSlow, setIsSlow] = useState(false)
  useOnMount(() => {
    // Runs from the moment the spinner appears. The cleanup stops it when the transfer ends
    // sooner, say after 3 of the 8 seconds, so that no state is set on a section that is gone.
    const timer = setTimeout(() => setIsSlow(true), LONG_WAIT)
    return () => clearTimeout(timer)
  })
  // Until the wait is long the text is painted in the background's colour and hidden from screen
  // readers; then both change at once.
  const { text, background } = navigationTheme.colors
  return (
    <Waiting testID="loadingTransferStatus">
      {/* The text has its place from the start, so that the spinner doesn't jump. */}
      <Text
        aria-hidden={!isSlow}
        style={[styles.patience, { color: isSlow ? text : background }]}
        testID="loadingDescription"
      >
        {t('fiatConnectStatusScreen.stillProcessing')}
      </Text>
    </Waiting>
  )
}

function FailureSection(params: TransferParams) {
  const { t } = useTranslation()
  const contactSupport = () => {
    AppAnalytics.track(
      FiatExchangeEvents.cico_fc_transfer_error_contact_support,
      transferProperties(params)
    )
    // The message to support starts with a text that depends on whether the user was buying or
    // withdrawing.
    const prefilledText = t(`${textsOf(params.flow)}.contactSupportPrefill`)
    navigate(Screens.SupportContact, { prefilledText })
  }
  return (
    <FailureMessage
      title={t('fiatConnectStatusScreen.requestNotCompleted.title')}
      description={t('fiatConnectStatusScreen.requestNotCompleted.description')}
      retryText={t('fiatConnectStatusScreen.tryAgain')}
      onRetry={() => onBack(params)}
      onContactSupport={contactSupport}
    />
  )
}

const styles = StyleSheet.create({
  cancel: { color: Colors.black },
  patience: { ...typeScale.bodyMedium, textAlign: 'center' },
})
