import type { NativeStackScreenProps } from '@react-navigation/native-stack'
import { useTranslation } from 'react-i18next'
import { getNavigationOptions } from 'src/fiatconnect/kyc/getNavigationOptions'
import KycRefusal from 'src/fiatconnect/kyc/KycRefusal'
import { FiatConnectKycStatus } from 'src/fiatconnect/types'
import type { Screens } from 'src/navigator/Screens'
import type { StackParamList } from 'src/navigator/types'

type Props = NativeStackScreenProps<StackParamList, Screens.KycDenied>

const fiatConnectKycStatus = FiatConnectKycStatus.KycDenied

export default function KycDenied({ route }: Props) {
  const { quote, flow, retryable } = route.params
  const { t } = useTranslation()
  const kind = retryable ? 'retryable' : 'final'
  return (
    <KycRefusal
      quote={quote}
      flow={flow}
      fiatConnectKycStatus={fiatConnectKycStatus}
      title={t(`fiatConnectKycStatusScreen.denied.${kind}.title`)}
      description={t(`fiatConnectKycStatusScreen.denied.${kind}.description`)}
      tryAgainText={
        retryable ? t('fiatConnectKycStatusScreen.denied.retryable.tryAgain') : undefined
      }
      switchText={t('fiatConnectKycStatusScreen.denied.switch')}
    />
  )
}

KycDenied.navigationOptions = ({ route }: Props) =>
  getNavigationOptions({ fiatConnectKycStatus, quote: route.params.quote })
