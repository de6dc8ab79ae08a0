import type { ReactNode } from 'react'
import { View } from 'react-native'
import NetworkBadge from 'src/components/NetworkBadge'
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
        <NetworkBadge
          url={iconUrl}
          {...measures[size]}
          testID={testID ? `${testID}/NetworkBadge` : 'NetworkBadge'}
        />
      )}
    </View>
  )
}

const measures = {
  [NetworkBadgeSize.Large]: { size: 16, position: 25 },
  [NetworkBadgeSize.Medium]: { size: 12, position: 20 },
}
