import { memo, useId } from 'react'
import Svg, { Circle, ClipPath, G, Path } from 'react-native-svg'

function GuideKeyIcon({ width = 154, height = 115 }: { width?: number; height?: number }) {
  const id = useId()
  return (
    <Svg width={width} height={height} viewBox="0 0 154 115" fill="none">
      {swooshes.map(({ color, shared, shape }, index) => (
        <G key={color}>
          <ClipPath id={`${id}${index}`}>
            <Path d={shape} />
          </ClipPath>
          <Path d={shape} fill={color} />
          {!!shared && <Path d={shape} fill={shared} clipPath={`url(#${id}${index - 1})`} />}
        </G>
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

// Each crescent overlaps the one before it. `shared` is their colours multiplied: not every phone can blend shapes
// itself. Blue and orange would make brown, so those two only touch.
const swooshes = [
  { color: '#FF6F43', shape: 'M90.7 95.1A36.9 36.9 0 1 1 47.5 36.9A41.2 41.2 0 0 0 90.7 95.1Z' },
  {
    color: '#FFE768',
    shared: '#FF651B',
    shape: 'M39.4 71.2A37.5 37.5 0 1 1 100.1 29.9A40.6 40.6 0 0 0 39.4 71.2Z',
  },
  {
    color: '#42D689',
    shared: '#42C238',
    shape: 'M63.3 19.9A37.5 37.5 0 1 1 104.6 80.6A40.6 40.6 0 0 0 63.3 19.9Z',
  },
  {
    color: '#92D8FF',
    shared: '#26B589',
    shape: 'M117.6 46.6A28.7 28.7 0 1 1 74.7 83.4A36 36 0 0 0 117.6 46.6Z',
  },
]
