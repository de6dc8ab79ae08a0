import { useTranslation } from 'react-i18next'
import TextButton from 'src/components/TextButton'
import { clipboard } from 'src/platform/clipboard'

/** Hands over the clipboard's text, an empty one when there is none. */
export default function PasteButton({ onPress }: { onPress: (text: string) => void }) {
  const { t } = useTranslation()
  // A user who doesn't let the browser read the clipboard can still type.
  const paste = async () => onPress(await clipboard.read().catch(() => ''))
  return (
    <TextButton onPress={paste} testID="PasteButton">
      {t('paste')}
    </TextButton>
  )
}
