import { useTranslation } from 'react-i18next'
import type { StyleProp, TextStyle } from 'react-native'
import type { EventProps } from 'src/analytics/Properties'
import Times from 'src/icons/Times'
import TopBarIconButton from 'src/navigator/headers/TopBarIconButton'
import TopBarTextButton from 'src/navigator/headers/TopBarTextButton'
import { navigateBack } from 'src/navigator/NavigationService'
import { Colors } from 'src/styles/colors'

type Props = EventProps & {
  buttonType?: 'text' | 'icon'
  /** Takes the place of going back. */
  onCancel?: () => void
  /** For the text only. */
  style?: StyleProp<TextStyle>
}

export default function CancelButton({
  buttonType = 'text',
  onCancel = navigateBack,
  style,
  ...event
}: Props) {
  const { t } = useTranslation()
  const buttonProps = { ...event, onPress: () => onCancel(), testID: 'CancelButton' }
  return buttonType === 'icon' ? (
    <TopBarIconButton {...buttonProps} icon={<Times />} accessibilityLabel={t('cancel')} />
  ) : (
    <TopBarTextButton
      {...buttonProps}
      title={t('cancel')}
      titleStyle={[{ color: Colors.black }, style]}
    />
  )
}
