import { useId } from 'react'
import { StyleSheet, View } from 'react-native'
import Svg, { Defs, LinearGradient, Rect, Stop } from 'react-native-svg'
import { Colors } from 'src/styles/colors'

interface Props {
  /** The measured size of the area that it covers. */
  width: number
  height: number
  testID?: string
}

/** Veils a disabled area, less and less towards its foot. */
export default function GreyOut({ width, height, testID }: Props) {
  const fade = useId()
  return (
    <View style={styles.veil} testID={testID}>
      <Svg width={width} height={height}>
        <Defs>
          <LinearGradient id={fade} gradientUnits="userSpaceOnUse" x1={0} y1={0} x2={0} y2={1000}>
            <Stop offset={0} stopColor={Colors.white} />
            <Stop offset={1} stopColor={Colors.white} stopOpacity={0} />
          </LinearGradient>
        </Defs>
        <Rect width={width} height={height} fill={`url(#${fade})`} />
      </Svg>
    </View>
  )
}

const styles = StyleSheet.create({
  veil: { position: 'absolute', top: 0, left: 0, zIndex: 1000 },
})
