/*
 * Tells the user that the app is out of date and offers one button, which opens the wallet's page
 * in the store. The async callback holds the progress of that attempt: its loading flag goes to
 * the button's screen as busy, and its error adds a notice below the texts.
 */
import { useTranslation } from 'react-i18next'
import FullscreenCTA from 'src/components/FullscreenCTA'
import InLineNotification, { NotificationVariant } from 'src/components/InLineNotification'
import { noHeader } from 'src/navigator/headers/presets'
import { navigateToWalletStorePage } from 'src/utils/linking'
import { useAsyncCallback } from 'src/utils/useAsync'

/** Can't be dismissed: this version is too old to be used. */
export default function UpgradeScreen() {
  const { t } = useTranslation()
  const update = useAsyncCallback(navigateToWalletStorePage)
  return (
    <FullscreenCTA
      title={t('appUpdateAvailable')}
      subtitle={t('appIsOutdated')}
      CTAText={t('update')}
      CTAHandler={update.execute}
      isBusy={update.loading}
    >
      {update.error && (
        <InLineNotification
          variant={NotificationVariant.Error}
          description={t('appUpdateFailed')}
          testID="UpgradeScreen/Failure"
        />
      )}
    </FullscreenCTA>
  )
}

UpgradeScreen.navigationOptions = noHeader
