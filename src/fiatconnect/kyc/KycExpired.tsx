import type { NativeStackScreenProps } from '@react-navigation/native-stack'
import { useTranslation } from 'react-i18next'
import { getNavigationOptions } from 'src/fiatconnect/kyc/getNavigationOptions'
import KycRefusal from 'src/fiatconnect/kyc/KycRefusal'
import { FiatConnectKycStatus } from 'src/fiatconnect/types'
import type { Screens } from 'src/navigator/Screens'
import type { StackParamList } from 'src/navigator/types'

type Props = NativeStackScreenProps<StackParamList, Screens.KycExpired>

const fiatConnectKycStatus = FiatConnectKycStatus.KycExpired

export default function KycExpired({ route }: Props) {
  const { t } = useTranslation()
  return (
    <KycRefusal
      {...route.params}
      fiatConnectKycStatus={fiatConnectKycStatus}
      title={t('fiatConnectKycStatusScreen.expired.title')}
      description={t('fiatConnectKycStatusScreen.expired.description')}
      tryAgainText={t('fiatConnectKycStatusScreen.expired.tryAgain')}
      switchText={t('fiatConnectKycStatusScreen.expired.switch')}
    />
  )
}

KycExpired.navigationOptions = ({ route }: Props) =>
  getNavigationOptions({ fiatConnectKycStatus, quote: route.params.quote })
