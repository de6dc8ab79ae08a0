import { useTranslation } from 'react-i18next'
import type { PhraseFailure } from 'src/backup/useAccountKey'
import Button, { BtnSizes } from 'src/components/Button'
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
  if (failure === 'hidden') {
    return (
      <Button
        text={t('confirmPin.title')}
        size={BtnSizes.FULL}
        onPress={onTryAgain}
        testID="PhraseHidden"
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
