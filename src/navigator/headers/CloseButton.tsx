import { useTranslation } from 'react-i18next'
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import Touchable from 'src/components/Touchable'
import Times from 'src/icons/Times'
import { navigateBack } from 'src/navigator/NavigationService'
import { Spacing } from 'src/styles/styles'

interface Props {
  style?: StyleProp<ViewStyle>
  size?: number
  testID?: string
}

export default function CloseButton({ style, size, testID }: Props) {
  const { t } = useTranslation()
  return (
    <View style={styles.container}>
      <Touchable
        borderless
        borderRadius={100}
        onPress={navigateBack}
        hitSlop={hitSlop}
        style={[styles.button, style]}
        testID={testID}
        accessibilityLabel={t('close')}
      >
        <Times height={size} />
      </Touchable>
    </View>
  )
}

const hitSlop = { top: 2, right: 2, bottom: 2, left: 2 }

const styles = StyleSheet.create({
  container: { alignItems: 'center', justifyContent: 'center' },
  button: { padding: Spacing.Small12 },
})
