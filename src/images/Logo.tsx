import { useId } from 'react'
import { type ColorValue, Platform, type StyleProp, View, type ViewStyle } from 'react-native'
import Svg, { Defs, LinearGradient, Path, Stop } from 'react-native-svg'
import { Colors } from 'src/styles/colors'

interface Props {
  size?: number
  /** Without it, the mark has the brand's gradient. */
  color?: ColorValue
  style?: StyleProp<ViewStyle>
  testID?: string
}

/** The app's mark: a coin that a river in the shape of a Z parts in two. */
export default function Logo({ size = 32, color, style, testID }: Props) {
  const gradient = useId()
  return (
    <View testID={testID} style={[shadow, style]}>
      <Svg width={size} height={size} viewBox="0 0 32 32" fill="none">
        {!color && (
          <Defs>
            <LinearGradient
              id={gradient}
              gradientUnits="userSpaceOnUse"
              x1={34.337}
              y1={10.054}
              x2={28.937}
              y2={30.49}
            >
              <Stop offset={0.118} stopColor="#35D07F" />
              <Stop offset={0.802} stopColor={Colors.goldBrand} />
            </LinearGradient>
          </Defs>
        )}
        <Path
          d="M19.26 8.89H4.42a.59.59 0 0 1-.49-.92 14.5 14.5 0 0 1 26.2 11.26.6.6 0 0 1-.58.47h-13.5a.59.59 0 0 1-.41-1.04l5.46-5.08a2.7 2.7 0 0 0-1.84-4.69M2.45 12.3h13.5a.59.59 0 0 1 .41 1.04l-5.46 5.08a2.7 2.7 0 0 0 1.84 4.69h14.84a.59.59 0 0 1 .49.92 14.5 14.5 0 0 1-26.2-11.26.59.59 0 0 1 .58-.47"
          fill={color ?? `url(#${gradient})`}
        />
      </Svg>
    </View>
  )
}

// The shadow is the mark's own. In a browser, the usual properties would draw that of its box.
const shadow: ViewStyle = Platform.select({
  web: { filter: 'drop-shadow(0 0 2px rgba(46, 51, 56, 0.15))' },
  default: {
    shadowColor: 'rgba(46, 51, 56, 0.15)',
    shadowOffset: { width: 0, height: 0 },
    shadowRadius: 2,
    shadowOpacity: 1,
  },
})
