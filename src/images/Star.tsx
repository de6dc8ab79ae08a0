import { useId } from 'react'
import Svg, { ClipPath, Defs, G, Path, Rect } from 'react-native-svg'

export default function StarOutline() {
  const square = useId()
  return (
    <Svg width={24} height={24} fill="none">
      <Defs>
        <ClipPath id={square}>
          <Rect width={24} height={24} />
        </ClipPath>
      </Defs>
      <G clipPath={`url(#${square})`}>
        <Path
          d="M11 4.17a1.1 1.1 0 0 1 2 0l1.74 3.92a1.1 1.1 0 0 0 .9.65l4.25.44a1.1 1.1 0 0 1 .63 1.91l-3.2 2.86a1.1 1.1 0 0 0-.34 1.05l.9 4.19a1.1 1.1 0 0 1-1.62 1.18l-3.7-2.15a1.1 1.1 0 0 0-1.11 0l-3.7 2.15a1.1 1.1 0 0 1-1.63-1.18l.9-4.19a1.1 1.1 0 0 0-.35-1.05l-3.19-2.86a1.1 1.1 0 0 1 .63-1.91l4.26-.44a1.1 1.1 0 0 0 .9-.65Z"
          fill="#FCBA27"
        />
      </G>
    </Svg>
  )
}
