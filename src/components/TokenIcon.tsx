import { Image } from 'expo-image'
import { type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native'
import Colors from 'src/styles/colors'

export enum IconSize {
  XXSMALL = 'xxsmall',
  XSMALL = 'xsmall',
  SMALL = 'small',
  MEDIUM = 'medium',
  LARGE = 'large',
  XLARGE = 'xlarge',
}

/** In points. The position is the network icon's distance from the top and from the left. */
const measures = {
  [IconSize.XXSMALL]: { token: 16, network: 8, position: 10, text: 3 },
  [IconSize.XSMALL]: { token: 20, network: 10, position: 12, text: 4 },
  [IconSize.SMALL]: { token: 24, network: 9, position: 15, text: 6 },
  [IconSize.MEDIUM]: { token: 32, network: 12, position: 20, text: 10 },
  [IconSize.LARGE]: { token: 40, network: 16, position: 25, text: 12 },
  [IconSize.XLARGE]: { token: 48, network: 20, position: 30, text: 14 },
}

interface Props {
  token: { symbol: string; imageUrl?: string | null; networkIconUrl?: string | null }
  viewStyle?: StyleProp<ViewStyle>
  testID?: string
  size?: IconSize
  showNetworkIcon?: boolean
}

/** A token's round picture with its network's icon over the lower right corner. */
export default function TokenIcon({
  token,
  viewStyle,
  testID,
  size = IconSize.MEDIUM,
  showNetworkIcon = true,
}: Props) {
  const measure = measures[size]
  const prefix = testID ? `${testID}/` : ''
  return (
    <View style={viewStyle} testID={testID}>
      {token.imageUrl ? (
        <Image
          source={token.imageUrl}
          style={circle(measure.token)}
          testID={`${prefix}TokenIcon`}
          alt=""
        />
      ) : (
        <View style={[circle(measure.token), styles.fallback]} testID={`${prefix}DefaultTokenIcon`}>
          <Text
            allowFontScaling={false}
            numberOfLines={1}
            style={[styles.text, { fontSize: measure.text }]}
          >
            {token.symbol.slice(0, 4)}
          </Text>
        </View>
      )}
      {!!token.networkIconUrl && showNetworkIcon && (
        <Image
          source={token.networkIconUrl}
          style={[
            circle(measure.network),
            styles.network,
            { top: measure.position, left: measure.position },
          ]}
          testID={`${prefix}NetworkIcon`}
          alt=""
        />
      )}
    </View>
  )
}

const circle = (size: number) => ({ width: size, height: size, borderRadius: size / 2 })

const styles = StyleSheet.create({
  fallback: { backgroundColor: Colors.gray2, alignItems: 'center', justifyContent: 'center' },
  text: { color: Colors.black, textAlign: 'center' },
  network: { position: 'absolute' },
})
