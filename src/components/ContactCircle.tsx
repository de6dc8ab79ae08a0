import { Image } from 'expo-image'
import type { ComponentType } from 'react'
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import { firstCharacter } from 'src/components/firstCharacter'
import Text from 'src/components/Text'
import DefaultAvatar from 'src/icons/DefaultAvatar'
import type { Recipient } from 'src/recipients/types'
import { typeScale } from 'src/styles/fonts'

interface Props {
  recipient: Pick<Recipient, 'address' | 'name' | 'thumbnailPath'>
  /** The diameter in points. */
  size?: number
  backgroundColor?: string
  foregroundColor?: string
  borderColor?: string
  /** Drawn when there is neither a photo nor a name. */
  DefaultIcon?: ComponentType<{ foregroundColor?: string; backgroundColor?: string }>
  style?: StyleProp<ViewStyle>
}

/** Someone's round picture: the photo, else the initial, on colours that stay with the address. */
export default function ContactCircle({
  recipient: { address, name, thumbnailPath },
  size = 40,
  backgroundColor = `hsl(${hueOf(address)}, 53%, 93%)`,
  foregroundColor = `hsl(${hueOf(address)}, 67%, 24%)`,
  borderColor,
  DefaultIcon = DefaultAvatar,
  style,
}: Props) {
  const circle = { width: size, height: size, borderRadius: size / 2 }
  const initial = firstCharacter(name ?? '').toLocaleUpperCase()
  return (
    <View style={[styles.row, style]}>
      <View
        style={[
          styles.circle,
          circle,
          { backgroundColor },
          !!borderColor && { borderWidth: 1, borderColor },
        ]}
      >
        {thumbnailPath ? (
          <Image source={thumbnailPath} style={circle} contentFit="cover" accessibilityLabel="" />
        ) : initial ? (
          <Text
            allowFontScaling={false}
            // The name itself stands beside the circle.
            aria-hidden={true}
            style={[
              typeScale.labelMedium,
              { fontSize: size / 2, lineHeight: size / 1.5, color: foregroundColor },
            ]}
          >
            {initial}
          </Text>
        ) : (
          <DefaultIcon foregroundColor={foregroundColor} backgroundColor={backgroundColor} />
        )}
      </View>
    </View>
  )
}

/** 0 to 359, from the address's first digits. */
function hueOf(address: string | null | undefined): number {
  return (Number.parseInt(address?.slice(0, 5) ?? '', 16) || 0) % 360
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row' },
  circle: { alignItems: 'center', justifyContent: 'center', overflow: 'hidden' },
})
