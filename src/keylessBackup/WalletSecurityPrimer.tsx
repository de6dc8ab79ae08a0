import { useTranslation } from 'react-i18next'
import { Image } from 'react-native'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { KeylessBackupEvents } from 'src/analytics/Events'
import Button, { BtnSizes } from 'src/components/Button'
import ScreenLayout from 'src/components/ScreenLayout'
import Text from 'src/components/Text'
import { walletSafe } from 'src/images/Images'
import { common } from 'src/keylessBackup/styles'
import { KeylessBackupFlow } from 'src/keylessBackup/types'
import { headerWithBackButton } from 'src/navigator/headers/presets'
import { navigate } from 'src/navigator/NavigationService'
import { Screens } from 'src/navigator/Screens'

/** Why a wallet needs a backup. */
export default function WalletSecurityPrimer() {
  const { t } = useTranslation()
  const start = () => {
    AppAnalytics.track(KeylessBackupEvents.wallet_security_primer_get_started)
    navigate(Screens.KeylessBackupIntro, { keylessBackupFlow: KeylessBackupFlow.Setup })
  }
  return (
    <ScreenLayout
      pinsFooter
      contentStyle={[common.content, common.centred]}
      footer={
        <Button
          text={t('getStarted')}
          size={BtnSizes.FULL}
          onPress={start}
          testID="WalletSecurityPrimer/GetStarted"
        />
      }
    >
      <Image source={walletSafe} style={common.image} resizeMode="contain" alt="" />
      <Text style={common.title} accessibilityRole="header">
        {t('walletSecurityPrimer.title')}
      </Text>
      <Text style={common.text}>{t('walletSecurityPrimer.description')}</Text>
    </ScreenLayout>
  )
}

WalletSecurityPrimer.navigationOptions = headerWithBackButton
