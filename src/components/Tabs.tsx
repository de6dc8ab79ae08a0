import { StyleSheet, View } from 'react-native'
import GradientBlock from 'src/components/GradientBlock'
import Text from 'src/components/Text'
import Touchable from 'src/components/Touchable'
import { vibrateInformative } from 'src/platform/haptics'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'

interface Props<Tab> {
  tabs: { tab: Tab; label: string }[]
  activeTab: Tab
  onChange: (tab: Tab) => void
  gap?: number
  testID?: string
}

/** A row of words that switch between the parts of a screen. */
export default function Tabs<Tab extends string | number>({
  tabs,
  activeTab,
  onChange,
  gap = Spacing.Regular16,
  testID,
}: Props<Tab>) {
  const handlePress = (tab: Tab) => {
    onChange(tab)
    vibrateInformative()
  }

  return (
    <View style={[styles.row, { gap }]} accessibilityRole="tablist" testID={testID}>
      {tabs.map(({ tab, label }) => (
        <Touchable
          key={tab}
          onPress={() => handlePress(tab)}
          hitSlop={hitSlop}
          accessibilityRole="tab"
          accessibilityState={{ selected: tab === activeTab }}
        >
          <Text numberOfLines={1} style={tab === activeTab ? styles.selected : styles.label}>
            {label}
          </Text>
          {tab === activeTab && <GradientBlock style={styles.underline} />}
        </Touchable>
      ))}
    </View>
  )
}

const hitSlop = { top: 12, bottom: 12 }

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap' },
  label: { ...typeScale.bodyMedium, color: Colors.gray3 },
  selected: { ...typeScale.labelMedium, color: Colors.black },
  underline: { height: 2, marginTop: 4 },
})
