import { useWindowDimensions } from 'react-native'
import Shimmer from 'src/components/Shimmer'

export const DEFAULT_HEIGHT = 360

interface Props {
  testID: string
  /** The window's, unless given. */
  width?: number
  height?: number
  borderRadius?: number
}

/** Lies where an NFT's picture or video will show. */
export default function Placeholder({
  testID,
  width,
  height = DEFAULT_HEIGHT,
  borderRadius = 0,
}: Props) {
  const windowWidth = useWindowDimensions().width
  return <Shimmer style={{ width: width ?? windowWidth, height, borderRadius }} testID={testID} />
}
