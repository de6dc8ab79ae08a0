import { useTranslation } from 'react-i18next'
import InLineNotification, { NotificationVariant } from 'src/components/InLineNotification'

/** In the place of a recovery phrase that couldn't be read. */
export default function PhraseUnavailable({ onTryAgain }: { onTryAgain: () => void }) {
  const { t } = useTranslation()
  return (
    <InLineNotification
      variant={NotificationVariant.Error}
      description={t('failedFetchMnemonic')}
      ctaLabel={t('retryVerification')}
      onPressCta={onTryAgain}
      testID="PhraseUnavailable"
    />
  )
}
