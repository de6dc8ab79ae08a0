import { Image } from 'expo-image'
import { StyleSheet, View } from 'react-native'
import { Colors } from 'src/styles/colors'

interface Props {
  url: string
  /** The picture's diameter in points. */
  size: number
  /** Its distance from the top and from the left of the icon that it lies on. */
  position: number
  testID: string
}

/** A network's picture. The ring sets it off from an icon of the same colour, as the network's own coin has. */
export default function NetworkBadge({ url, size, position, testID }: Props) {
  const ring = size < 12 ? 1 : 1.5
  return (
    <View style={[styles.ring, { top: position - ring, left: position - ring, padding: ring }]}>
      <Image
        source={url}
        style={{ width: size, height: size, borderRadius: size / 2 }}
        testID={testID}
        accessibilityLabel=""
      />
    </View>
  )
}

const styles = StyleSheet.create({
  ring: { position: 'absolute', borderRadius: 100, backgroundColor: Colors.white },
})
