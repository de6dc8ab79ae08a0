import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import type { EventProps } from 'src/analytics/Properties'
import BackChevron from 'src/icons/BackChevron'
import type { BarButtonProps } from 'src/navigator/headers/TopBarButton'
import TopBarIconButton from 'src/navigator/headers/TopBarIconButton'
import { navigateBack } from 'src/navigator/NavigationService'
import { Colors } from 'src/styles/colors'
import { Spacing } from 'src/styles/styles'

type Props = Partial<BarButtonProps> &
  EventProps & {
    color?: string
    height?: number
  }

export default function BackButton({
  onPress = navigateBack,
  color = Colors.black,
  height = 16,
  style,
  ...buttonProps
}: Props) {
  const { t } = useTranslation()
  return (
    <View style={[styles.container, style]}>
      <TopBarIconButton
        accessibilityLabel={t('goBack')}
        {...buttonProps}
        onPress={onPress}
        style={styles.button}
        icon={<BackChevron color={color} height={height} />}
      />
    </View>
  )
}

const styles = StyleSheet.create({
  container: { alignItems: 'center', justifyContent: 'center' },
  // The padding makes the touch area large; the shift brings the chevron back to the screen's edge.
  button: {
    paddingHorizontal: Spacing.Regular16,
    paddingVertical: Spacing.Small12,
    left: -Spacing.Regular16,
  },
})
