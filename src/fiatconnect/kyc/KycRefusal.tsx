import { ActivityIndicator, StyleSheet } from 'react-native'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { FiatExchangeEvents } from 'src/analytics/Events'
import Button, { BtnSizes, BtnTypes } from 'src/components/Button'
import KycMessage from 'src/fiatconnect/kyc/KycMessage'
import type { QuoteParams } from 'src/fiatconnect/routes'
import { kycTryAgainLoadingSelector } from 'src/fiatconnect/selectors'
import { kycTryAgain } from 'src/fiatconnect/slice'
import type { FiatConnectKycStatus } from 'src/fiatconnect/types'
import { navigate } from 'src/navigator/NavigationService'
import { Screens } from 'src/navigator/Screens'
import { useDispatch, useSelector } from 'src/store/hooks'
import { Colors } from 'src/styles/colors'

interface Props extends QuoteParams {
  fiatConnectKycStatus: FiatConnectKycStatus
  title: string
  description: string
  /** Missing when the provider allows no further try. */
  tryAgainText?: string
  switchText: string
}

/** The provider doesn't take the user's identity as it stands: verify again, or choose another way. */
export default function KycRefusal({ quote, flow, fiatConnectKycStatus, ...texts }: Props) {
  const dispatch = useDispatch()
  const isStartingOver = useSelector(kycTryAgainLoadingSelector)
  const properties = { provider: quote.getProviderId(), flow, fiatConnectKycStatus }

  const tryAgain = () => {
    AppAnalytics.track(FiatExchangeEvents.cico_fc_kyc_status_try_again, properties)
    dispatch(kycTryAgain({ quote, flow }))
  }
  const switchMethod = () => {
    AppAnalytics.track(FiatExchangeEvents.cico_fc_kyc_status_switch_method, properties)
    navigate(Screens.SelectProvider, {
      flow,
      tokenId: quote.getTokenId(),
      amount: { crypto: Number(quote.getCryptoAmount()), fiat: Number(quote.getFiatAmount()) },
    })
  }

  if (isStartingOver) {
    return (
      <ActivityIndicator
        size="large"
        color={Colors.accent}
        style={styles.spinner}
        testID="spinnerContainer"
      />
    )
  }
  return (
    <KycMessage title={texts.title} description={texts.description}>
      {!!texts.tryAgainText && (
        <Button
          text={texts.tryAgainText}
          size={BtnSizes.MEDIUM}
          onPress={tryAgain}
          testID="tryAgainButton"
        />
      )}
      <Button
        text={texts.switchText}
        type={BtnTypes.SECONDARY}
        size={BtnSizes.MEDIUM}
        onPress={switchMethod}
        testID="switchButton"
      />
    </KycMessage>
  )
}

const styles = StyleSheet.create({
  spinner: { flex: 1, backgroundColor: Colors.white },
})
