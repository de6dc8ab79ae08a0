import type { TextProps } from 'react-native'
import Text from 'src/components/Text'
import { formatShortenedAddress } from 'src/recipients/recipient'

/** No screen shows one so far, but others build on it. */
export default function ShortenedAddress({ address, ...props }: TextProps & { address: string }) {
  return <Text {...props}>{formatShortenedAddress(address)}</Text>
}
