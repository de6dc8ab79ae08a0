import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { FiatExchangeEvents } from 'src/analytics/Events'
import Button, { BtnSizes, BtnTypes } from 'src/components/Button'
import { chooseAgain } from 'src/fiatconnect/chosenQuote'
import type { QuoteParams } from 'src/fiatconnect/routes'
import StatusMessage from 'src/fiatconnect/StatusMessage'
import { kycTryAgainLoadingSelector } from 'src/fiatconnect/selectors'
import { kycTryAgain } from 'src/fiatconnect/slice'
import type { FiatConnectKycStatus } from 'src/fiatconnect/types'
import Waiting from 'src/fiatconnect/Waiting'
import { useDispatch, useSelector } from 'src/store/hooks'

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
    chooseAgain(quote)
  }

  if (isStartingOver) return <Waiting testID="spinnerContainer" />
  return (
    <StatusMessage title={texts.title} description={texts.description}>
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
    </StatusMessage>
  )
}
