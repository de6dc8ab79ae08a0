import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import Svg, { Path } from 'react-native-svg'
import { Colors } from 'src/styles/colors'
import { elevationShadowStyle } from 'src/styles/styles'

export default function CircleArrowIcon({ style }: { style?: StyleProp<ViewStyle> }) {
  return (
    <View style={[styles.disc, style]}>
      <Svg width={13} height={9} viewBox="0 0 13 9" fill="none">
        <Path
          d="M1.5 4.5H11.5M8 1L11.5 4.5L8 8"
          stroke={Colors.black}
          strokeWidth={1.5}
          strokeLinecap="round"
          strokeLinejoin="round"
        />
      </Svg>
    </View>
  )
}

const styles = StyleSheet.create({
  disc: {
    width: 24,
    height: 24,
    borderRadius: 12,
    backgroundColor: Colors.white,
    alignItems: 'center',
    justifyContent: 'center',
    ...elevationShadowStyle(3),
  },
})
