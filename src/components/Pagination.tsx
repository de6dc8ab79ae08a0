import { useTranslation } from 'react-i18next'
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import { Colors } from 'src/styles/colors'

interface Props {
  count: number
  activeIndex: number
  style?: StyleProp<ViewStyle>
}

const dot: ViewStyle = { width: 5, height: 5, borderRadius: 5, marginHorizontal: 3, flexGrow: 0 }

/** The dots under a carousel. */
export default function Pagination({ count, activeIndex, style }: Props) {
  const { t } = useTranslation()
  if (count < 2) {
    return null
  }
  const indexes = Array.from({ length: count }, (_, index) => index)
  return (
    <View
      style={[styles.row, style]}
      accessible={true}
      accessibilityRole="progressbar"
      accessibilityLabel={t('registrationSteps', { step: activeIndex + 1, totalSteps: count })}
      aria-valuemin={1}
      aria-valuemax={count}
      aria-valuenow={activeIndex + 1}
    >
      {indexes.map((index) => (
        <View key={index} style={index === activeIndex ? styles.activeDot : styles.dot} />
      ))}
    </View>
  )
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center' },
  dot: { ...dot, backgroundColor: Colors.gray2 },
  activeDot: { ...dot, backgroundColor: Colors.accent },
})
