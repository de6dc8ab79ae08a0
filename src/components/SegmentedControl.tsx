import { useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { interpolateColor } from 'react-native-reanimated'
import Text from 'src/components/Text'
import Touchable from 'src/components/Touchable'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'

interface Props {
  /** The labels, all different. */
  values: string[]
  /** A fraction puts the slider between two segments. */
  selectedIndex?: number | null
  onChange?: (value: string, index: number) => void
}

/** A row of labels with a block behind the selected one. The block's edge cuts through the colours. */
export default function SegmentedControl({ values, selectedIndex = 0, onChange }: Props) {
  const [segmentWidth, setSegmentWidth] = useState(0)

  const index = selectedIndex ?? 0
  const offset = Math.min(Math.max(index, 0), values.length - 1) * segmentWidth
  const [color, inverseColor] = [
    [Colors.black, Colors.white],
    [Colors.white, Colors.black],
  ].map((range) => interpolateColor(index, [0.5, 1], range))

  const labels = (labelColor: string | undefined) =>
    values.map((value) => (
      <View key={value} style={styles.segment}>
        <Text
          maxFontSizeMultiplier={1.5}
          numberOfLines={1}
          style={[typeScale.labelSemiBoldXSmall, { color: labelColor }]}
        >
          {value}
        </Text>
      </View>
    ))

  const row = { width: segmentWidth * values.length }

  return (
    <View
      style={styles.container}
      onLayout={({ nativeEvent }) =>
        setSegmentWidth(values.length ? nativeEvent.layout.width / values.length : 0)
      }
    >
      <View style={[styles.frame, { borderColor: color }]} aria-hidden={true}>
        <View style={[styles.labels, row]}>{labels(color)}</View>
        {selectedIndex !== null && segmentWidth !== 0 && (
          // A window that moves over a second row of labels, which stays where the first one is.
          <View
            style={[
              styles.slider,
              { width: segmentWidth, backgroundColor: color, transform: [{ translateX: offset }] },
            ]}
          >
            <View style={[styles.labels, row, { transform: [{ translateX: -offset }] }]}>
              {labels(inverseColor)}
            </View>
          </View>
        )}
      </View>
      {values.map((value, position) => (
        <Touchable
          key={value}
          style={styles.segment}
          hitSlop={hitSlop}
          testID={value}
          accessibilityLabel={value}
          accessibilityState={{ selected: position === selectedIndex }}
          onPress={() => onChange?.(value, position)}
        />
      ))}
    </View>
  )
}

const hitSlop = { top: 10, bottom: 10 }

const styles = StyleSheet.create({
  container: { flex: 1, flexDirection: 'row', height: 24, marginHorizontal: 30 },
  frame: { ...StyleSheet.absoluteFill, borderRadius: 12, borderWidth: 1, overflow: 'hidden' },
  labels: { position: 'absolute', top: 0, bottom: 0, left: 0, flexDirection: 'row' },
  slider: { position: 'absolute', top: 0, bottom: 0, left: 0, overflow: 'hidden' },
  segment: { flex: 1, alignItems: 'center', justifyContent: 'center' },
})
