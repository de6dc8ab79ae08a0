import { View } from 'react-native'
import { useTopLayer } from 'src/components/useTopLayer'

interface Props {
  isOpen?: boolean
  onClose?: () => void
}

/** `useTopLayer` with its view, for what is drawn elsewhere than its owner, or at times not at all. */
export default function TopLayer({ isOpen = true, onClose }: Props) {
  return <View ref={useTopLayer(isOpen, onClose)} tabIndex={-1} />
}
