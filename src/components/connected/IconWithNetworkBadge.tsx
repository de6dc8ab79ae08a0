import { Image } from 'expo-image'
import type { ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'
import { useSelector } from 'src/store/hooks'
import { networksIconSelector } from 'src/tokens/selectors'
import type { NetworkId } from 'src/web3/networks'

export enum NetworkBadgeSize {
  /** For icons of 40 points. */
  Large = 'Large',
  /** For icons of 32 points. */
  Medium = 'Medium',
}

interface Props {
  networkId: NetworkId
  children: ReactNode
  size?: NetworkBadgeSize
  testID?: string
}

/** Any icon with its network's icon over the lower right corner. */
export default function IconWithNetworkBadge({
  networkId,
  children,
  size = NetworkBadgeSize.Large,
  testID,
}: Props) {
  const iconUrl = useSelector(networksIconSelector)[networkId]
  return (
    <View>
      {children}
      {!!iconUrl && (
        <Image
          source={iconUrl}
          style={badgeStyles[size]}
          testID={testID ? `${testID}/NetworkBadge` : 'NetworkBadge'}
          accessibilityLabel=""
        />
      )}
    </View>
  )
}

const badgeStyles = StyleSheet.create({
  [NetworkBadgeSize.Large]: {
    position: 'absolute',
    width: 16,
    height: 16,
    borderRadius: 8,
    top: 25,
    left: 25,
  },
  [NetworkBadgeSize.Medium]: {
    position: 'absolute',
    width: 12,
    height: 12,
    borderRadius: 6,
    top: 20,
    left: 20,
  },
})
