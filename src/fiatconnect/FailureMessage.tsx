import { useTranslation } from 'react-i18next'
import Button, { BtnSizes, BtnTypes } from 'src/components/Button'
import StatusMessage from 'src/fiatconnect/StatusMessage'

interface Props {
  title: string
  description: string
  retryText: string
  onRetry: () => void
  onContactSupport: () => void
}

export default function FailureMessage({ retryText, onRetry, onContactSupport, ...texts }: Props) {
  const { t } = useTranslation()
  return (
    <StatusMessage {...texts}>
      <Button text={retryText} size={BtnSizes.MEDIUM} onPress={onRetry} testID="TryAgain" />
      <Button
        text={t('contactSupport')}
        type={BtnTypes.SECONDARY}
        size={BtnSizes.MEDIUM}
        onPress={onContactSupport}
        testID="SupportContactLink"
      />
    </StatusMessage>
  )
}
