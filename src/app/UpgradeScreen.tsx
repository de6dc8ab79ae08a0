import { useTranslation } from 'react-i18next'
import FullscreenCTA from 'src/components/FullscreenCTA'
import { noHeader } from 'src/navigator/headers/presets'
import { navigateToWalletStorePage } from 'src/utils/linking'

/** Can't be dismissed: this version is too old to be used. */
export default function UpgradeScreen() {
  const { t } = useTranslation()
  return (
    <FullscreenCTA
      title={t('appUpdateAvailable')}
      subtitle={t('appIsOutdated')}
      CTAText={t('update')}
      CTAHandler={navigateToWalletStorePage}
    />
  )
}

UpgradeScreen.navigationOptions = noHeader
