import { useTranslation } from 'react-i18next'
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import { Colors } from 'src/styles/colors'

interface Props {
  count: number
  activeIndex: number
  style?: StyleProp<ViewStyle>
  dotStyle?: StyleProp<ViewStyle>
  activeDotStyle?: StyleProp<ViewStyle>
}

const dot: ViewStyle = { width: 5, height: 5, borderRadius: 5, marginHorizontal: 3, flexGrow: 0 }

export const PaginationDotStyles = StyleSheet.create({
  circlePassive: { ...dot, backgroundColor: Colors.gray2 },
  circleActive: { ...dot, backgroundColor: Colors.accent },
})

/** The dots under a carousel. */
export default function Pagination({
  count,
  activeIndex,
  style,
  dotStyle = PaginationDotStyles.circlePassive,
  activeDotStyle = PaginationDotStyles.circleActive,
}: Props) {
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
        <View key={index} style={index === activeIndex ? activeDotStyle : dotStyle} />
      ))}
    </View>
  )
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center' },
})
