/*
 * Draws the icon that belongs to a kind of biometry in the colour it is given.
 */
import type { ColorValue } from 'react-native'
import Face from 'src/icons/biometry/Face'
import FaceID from 'src/icons/biometry/FaceID'
import Fingerprint from 'src/icons/biometry/Fingerprint'
import Iris from 'src/icons/biometry/Iris'
import TouchID from 'src/icons/biometry/TouchID'
import { BiometryType } from 'src/platform/BiometryType'

/**
 * Iris and OpticID share an icon. A new type needs an entry, or the lookup gives undefined, which
 * React can't render.
 */
const icons = {
  [BiometryType.FaceID]: FaceID,
  [BiometryType.TouchID]: TouchID,
  [BiometryType.Fingerprint]: Fingerprint,
  [BiometryType.Face]: Face,
  [BiometryType.Iris]: Iris,
  [BiometryType.OpticID]: Iris,
}

export default function BiometryIcon({ type, color }: { type: BiometryType; color?: ColorValue }) {
  const Icon = icons[type]
  return <Icon color={color} />
}
