import { memo } from 'react'
import Svg, { Circle, Path } from 'react-native-svg'

function GuideKeyIcon({ width = 154, height = 115 }: { width?: number; height?: number }) {
  return (
    <Svg width={width} height={height} viewBox="0 0 154 115" fill="none">
      {swooshes.map(([color, shape]) => (
        <Path key={color} d={shape} fill={color} />
      ))}
      <Circle cx={70.4} cy={57.5} r={6.2} stroke="#2E3338" strokeWidth={2} />
      <Path
        d="M76.6 57.5H88.4M83.4 57.5V62.4M88.4 57.5V61.6"
        stroke="#2E3338"
        strokeWidth={2}
        strokeLinecap="round"
        strokeLinejoin="round"
      />
    </Svg>
  )
}

export default memo(GuideKeyIcon)

// Four crescents and, over them, what they share, in their colours multiplied: not every phone
// can blend shapes itself.
const swooshes = [
  [
    '#FFE768',
    'M55.6 6.8a46 46 0 0 1 43.7 15.7 1.2 1.2 0 0 1-1.4 1.9A44 44 0 0 0 46.2 92a1.2 1.2 0 0 1-1.4 1.8 46 46 0 0 1 10.8-87',
  ],
  [
    '#42D689',
    'M65 25.2a40 40 0 0 0-7.8 3.7 1.2 1.2 0 0 1-1.7-1.7A42 42 0 1 1 115.2 83a1.2 1.2 0 0 1-1.7-1.6A40 40 0 0 0 65 25.2',
  ],
  [
    '#FF6F43',
    'm57.9 96.1-.2-.2a1.2 1.2 0 0 1 1.3-2 42 42 0 0 0 44.8-67.3 1.2 1.2 0 0 1 1.4-1.9 44 44 0 1 1-47.3 71.4',
  ],
  [
    '#92D8FF',
    'M30.1 35.1a43 43 0 0 1 5.1-4.2 1.2 1.2 0 0 1 1.8 1.5 41 41 0 0 0 59.4 51.9 1.2 1.2 0 0 1 1.7 1.6 43 43 0 1 1-68-50.8',
  ],
  [
    '#42C238',
    'M78.3 8.3a46 46 0 0 1 21 14.2 1.2 1.2 0 0 1-1.4 1.9 44 44 0 0 0-42 4.5 1.2 1.2 0 0 1-.4-1.7A42 42 0 0 1 78.3 8.3',
  ],
  [
    '#425D24',
    'M133 56.9A42 42 0 0 1 115.2 83a1.2 1.2 0 0 1-1.7-1.6 40 40 0 0 0-1-38.6l-.1-.2a42 42 0 0 0-8.6-16 1.2 1.2 0 0 1 1.4-1.9A44 44 0 0 1 133 56.9',
  ],
  [
    '#92C468',
    'M37.1 67.9A44 44 0 0 0 46.2 92a1.2 1.2 0 0 1-1.4 1.8A46 46 0 0 1 18.2 56a43 43 0 0 1 17-25.1 1.2 1.2 0 0 1 1.8 1.5 41 41 0 0 0 .1 35.5',
  ],
  [
    '#925E43',
    'm57.9 96.1-.2-.2a1.2 1.2 0 0 1 1.3-2 42 42 0 0 0 38.1-6.3 43 43 0 0 1-23.6 19.2 44 44 0 0 1-15.6-10.7',
  ],
] as const
