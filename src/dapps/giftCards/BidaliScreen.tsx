import type { NativeStackScreenProps } from '@react-navigation/native-stack'
import { useEffect, useRef, useState } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet } from 'react-native'
import { SafeAreaView } from 'react-native-safe-area-context'
import { e164NumberSelector } from 'src/account/selectors'
import { showError } from 'src/alert/actions'
import { ErrorMessages } from 'src/alert/ErrorMessages'
import { openUrl } from 'src/app/actions'
import ActivityIndicator from 'src/components/ActivityIndicator'
import WebView from 'src/components/WebView'
import {
  BIDALI_CURRENCIES,
  balancesScript,
  balancesText,
  outcomeScript,
  readMessage,
  startScript,
} from 'src/dapps/giftCards/bridge'
import { bidaliPaymentRequested } from 'src/fiatExchanges/actions'
import HeaderTitleWithSubtitle from 'src/navigator/headers/HeaderTitleWithSubtitle'
import { emptyHeader } from 'src/navigator/headers/presets'
import TopBarTextButton from 'src/navigator/headers/TopBarTextButton'
import { navigateBack } from 'src/navigator/NavigationService'
import type { Screens } from 'src/navigator/Screens'
import type { StackParamList } from 'src/navigator/types'
import type { WebViewHandle, WebViewMessageEvent } from 'src/platform/webView'
import { useDispatch, useSelector } from 'src/store/hooks'
import { Colors } from 'src/styles/colors'
import { Spacing } from 'src/styles/styles'
import { getHigherBalanceCurrency } from 'src/tokens/currencies'
import { tokensByCurrencySelector } from 'src/tokens/selectors'
import { Logger } from 'src/utils/Logger'
import { useOnMount } from 'src/utils/useOnMount'
import { parseUrl } from 'src/utils/webAddress'
import { Currency } from 'src/web3/currencies'
import { networkConfig } from 'src/web3/networkConfig'

const TAG = 'BidaliScreen'

type Props = NativeStackScreenProps<StackParamList, Screens.BidaliScreen>

/** The merchant's page of gift cards, which asks the wallet to pay for them. */
export default function BidaliScreen({ route, navigation }: Props) {
  const uri = networkConfig.bidaliUrl ?? ''
  const origin = parseUrl(uri)?.origin ?? ''
  const dispatch = useDispatch()
  const webView = useRef<WebViewHandle>(null)
  const tokens = useSelector(tokensByCurrencySelector)
  const phoneNumber = useSelector(e164NumberSelector)
  const balances = balancesText(tokens)
  const [script] = useState(() =>
    startScript(origin, {
      paymentCurrency:
        route.params?.currency ??
        getHigherBalanceCurrency(BIDALI_CURRENCIES, tokens) ??
        Currency.Dollar,
      phoneNumber,
      balances,
    })
  )

  useOnMount(() => {
    if (origin) return
    Logger.warn(TAG, 'This build has no gift-card page')
    navigateBack()
    dispatch(showError(ErrorMessages.FETCH_FAILED))
  })
  useEffect(() => {
    webView.current?.injectJavaScript(balancesScript(origin, balances))
  }, [origin, balances])

  const run = (code: string) => webView.current?.injectJavaScript(code)
  const handleLoadEnd = () => {
    navigation.setOptions({ headerRight: undefined })
    // Every page starts with the balances of the moment in which the screen opened.
    run(balancesScript(origin, balances))
  }
  const handleMessage = ({ nativeEvent }: WebViewMessageEvent) => {
    const message = readMessage(origin, nativeEvent)
    if (!message) return Logger.debug(TAG, 'Ignored a message of the page')
    if (message.method === 'openUrl') {
      dispatch(openUrl(message.data.url, false, false))
      return
    }
    const { address, amount, currency, description, chargeId } = message.data
    const onSent = () => run(outcomeScript(origin, 'paymentSent'))
    const onCancelled = () => run(outcomeScript(origin, 'paymentCancelled'))
    dispatch(
      bidaliPaymentRequested(address, amount, currency, description, chargeId, onSent, onCancelled)
    )
  }

  if (!origin) return null
  return (
    <SafeAreaView edges={['bottom']} style={styles.screen} testID="BidaliScreen">
      <WebView
        ref={webView}
        source={{ uri }}
        scriptOrigin={origin}
        injectedJavaScriptBeforeContentLoaded={script}
        onLoadEnd={handleLoadEnd}
        onMessage={handleMessage}
      />
    </SafeAreaView>
  )
}

function DoneButton() {
  const { t } = useTranslation()
  return <TopBarTextButton title={t('done')} onPress={navigateBack} testID="BidaliScreen/Done" />
}

BidaliScreen.navigationOptions = {
  ...emptyHeader,
  headerTitle: () => <HeaderTitleWithSubtitle title="Bidali" />,
  headerLeft: () => <DoneButton />,
  headerRight: () => <ActivityIndicator style={styles.loading} testID="BidaliScreen/Loading" />,
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: Colors.white },
  loading: { marginRight: Spacing.Regular16 },
})
