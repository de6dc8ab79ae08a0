import { Image } from 'expo-image'
import { StyleSheet } from 'react-native'
import IconWithNetworkBadge, {
  NetworkBadgeSize,
} from 'src/components/connected/IconWithNetworkBadge'
import type { Position } from 'src/positions/types'

export default function PositionIcon({ position }: { position: Position }) {
  return (
    <IconWithNetworkBadge networkId={position.networkId} size={NetworkBadgeSize.Medium}>
      <Image source={position.displayProps.imageUrl} style={styles.image} accessibilityLabel="" />
    </IconWithNetworkBadge>
  )
}

const styles = StyleSheet.create({
  image: { width: 32, height: 32, borderRadius: 16 },
})
