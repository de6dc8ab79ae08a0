import { useTranslation } from 'react-i18next'
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import Text from 'src/components/Text'
import Touchable from 'src/components/Touchable'
import CopyIcon from 'src/icons/CopyIcon'
import { clipboard } from 'src/platform/clipboard'
import { vibrateInformative } from 'src/platform/haptics'
import { showNotice } from 'src/platform/notice'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { iconHitslop, Spacing } from 'src/styles/styles'
import { Logger } from 'src/utils/Logger'

interface Props {
  label: string
  value: string
  copySuccessMessage: string
  testID?: string
  onCopy?: () => void
  style?: StyleProp<ViewStyle>
}

/** One line of a long value, with a button that copies all of it. */
export default function DataFieldWithCopy({
  label,
  value,
  copySuccessMessage,
  testID,
  onCopy,
  style,
}: Props) {
  const { t } = useTranslation()
  const copy = async () => {
    onCopy?.()
    try {
      await clipboard.write(value)
      vibrateInformative()
      showNotice(copySuccessMessage)
    } catch (error) {
      Logger.warn('DataFieldWithCopy', 'Could not copy', error)
      showNotice(t('somethingWrong'))
    }
  }

  return (
    <View style={[styles.box, style]} testID={testID}>
      <Text style={styles.label}>{label}</Text>
      <View style={styles.row}>
        <Text style={styles.value} numberOfLines={1} testID={testID && `${testID}/Value`}>
          {value}
        </Text>
        <Touchable
          onPress={copy}
          hitSlop={iconHitslop}
          borderless
          accessibilityLabel={`${t('copy')}: ${label}`}
          testID={testID && `${testID}/Copy`}
        >
          <CopyIcon color={Colors.gray4} />
        </Touchable>
      </View>
    </View>
  )
}

const styles = StyleSheet.create({
  box: {
    padding: Spacing.Regular16,
    gap: Spacing.Tiny4,
    borderRadius: 8,
    backgroundColor: Colors.gray1,
  },
  label: { ...typeScale.labelXSmall, color: Colors.gray4 },
  row: { flexDirection: 'row', alignItems: 'center', gap: Spacing.Regular16 },
  value: { ...typeScale.bodySmall, flex: 1 },
})
