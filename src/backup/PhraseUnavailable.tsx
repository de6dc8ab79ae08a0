import { useTranslation } from 'react-i18next'
import type { PhraseFailure } from 'src/backup/useAccountKey'
import InLineNotification, { NotificationVariant } from 'src/components/InLineNotification'

/** In the place of a recovery phrase that can't be shown. */
export default function PhraseUnavailable({
  failure,
  onTryAgain,
}: {
  failure: PhraseFailure
  onTryAgain: () => void
}) {
  const { t } = useTranslation()
  if (failure === 'lost') {
    return (
      <InLineNotification
        variant={NotificationVariant.Error}
        title={t('phraseLost.title')}
        description={t('phraseLost.body')}
        testID="PhraseLost"
      />
    )
  }
  return (
    <InLineNotification
      variant={NotificationVariant.Error}
      description={t('failedFetchMnemonic')}
      ctaLabel={t('retryVerification')}
      onPressCta={onTryAgain}
    />
  )
}
