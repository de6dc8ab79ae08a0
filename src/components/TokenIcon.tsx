import { Image } from 'expo-image'
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import NetworkBadge from 'src/components/NetworkBadge'
import Text from 'src/components/Text'
import { Colors } from 'src/styles/colors'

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
  [IconSize.XXSMALL]: {
    tokenImageSize: 16,
    networkImageSize: 8,
    networkImagePosition: 10,
    tokenTextSize: 3,
  },
  [IconSize.XSMALL]: {
    tokenImageSize: 20,
    networkImageSize: 10,
    networkImagePosition: 12,
    tokenTextSize: 4,
  },
  [IconSize.SMALL]: {
    tokenImageSize: 24,
    networkImageSize: 9,
    networkImagePosition: 15,
    tokenTextSize: 6,
  },
  [IconSize.MEDIUM]: {
    tokenImageSize: 32,
    networkImageSize: 12,
    networkImagePosition: 20,
    tokenTextSize: 10,
  },
  [IconSize.LARGE]: {
    tokenImageSize: 40,
    networkImageSize: 16,
    networkImagePosition: 25,
    tokenTextSize: 12,
  },
  [IconSize.XLARGE]: {
    tokenImageSize: 48,
    networkImageSize: 20,
    networkImagePosition: 30,
    tokenTextSize: 14,
  },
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
  const { tokenImageSize, networkImageSize, networkImagePosition, tokenTextSize } = measures[size]
  const prefix = testID ? `${testID}/` : ''
  return (
    <View style={viewStyle} testID={testID}>
      {token.imageUrl ? (
        <Image
          source={token.imageUrl}
          style={circle(tokenImageSize)}
          testID={`${prefix}TokenIcon`}
          accessibilityLabel=""
        />
      ) : (
        <View
          style={[circle(tokenImageSize), styles.fallback]}
          testID={`${prefix}DefaultTokenIcon`}
        >
          <Text
            allowFontScaling={false}
            numberOfLines={1}
            style={[styles.text, { fontSize: tokenTextSize }]}
          >
            {token.symbol.slice(0, 4)}
          </Text>
        </View>
      )}
      {!!token.networkIconUrl && showNetworkIcon && (
        <NetworkBadge
          url={token.networkIconUrl}
          size={networkImageSize}
          position={networkImagePosition}
          testID={`${prefix}NetworkIcon`}
        />
      )}
    </View>
  )
}

const circle = (size: number) => ({ width: size, height: size, borderRadius: size / 2 })

const styles = StyleSheet.create({
  fallback: { backgroundColor: Colors.gray2, alignItems: 'center', justifyContent: 'center' },
  // Narrower than the app's typeface: four letters have to fit.
  text: { fontFamily: 'System', textAlign: 'center' },
})
