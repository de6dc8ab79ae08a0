import { useId } from 'react'
import type { ColorValue } from 'react-native'
import Svg, {
  ClipPath,
  Defs,
  G,
  LinearGradient,
  Path,
  RadialGradient,
  Rect,
  Stop,
} from 'react-native-svg'

interface Props {
  size?: number
  /** Takes the place of every gradient's colours; their opacities stay. */
  color?: ColorValue
  testID?: string
}

/** The sign of points. */
export default function LogoHeart({ size = 32, color, testID }: Props) {
  const id = useId()
  return (
    <Svg width={size} height={size} viewBox="0 0 889 889" fill="none" testID={testID}>
      <Defs>
        <ClipPath id={`${id}heart`}>
          <Path d="M469 812c-15 11-34 11-49 0C275 705 62 552 62 332 62 187 170 92 287 92c66 0 122 30 157.5 80C480 122 536 92 602 92c117 0 225 95 225 240 0 220-213 373-358 480Z" />
        </ClipPath>
        {layers.map(({ shape, transform, stops }, index) => {
          const common = {
            id: `${id}${index}`,
            gradientUnits: 'userSpaceOnUse',
            gradientTransform: transform,
          } as const
          const colors = stops.map(([offset, stopColor, opacity = 1]) => (
            <Stop
              key={offset}
              offset={offset}
              stopColor={color ?? stopColor}
              stopOpacity={opacity}
            />
          ))
          return shape === 'linear' ? (
            <LinearGradient key={transform} {...common} x1={0} y1={0} x2={1} y2={0}>
              {colors}
            </LinearGradient>
          ) : (
            <RadialGradient key={transform} {...common} cx={0} cy={0} r={1}>
              {colors}
            </RadialGradient>
          )
        })}
      </Defs>
      <G clipPath={`url(#${id}heart)`}>
        <Rect {...square} fill="#35d07f" />
        {layers.map(({ transform, opacity }, index) => (
          <Rect
            key={transform}
            {...(index === layers.length - 1 ? { width: 889, height: 889 } : square)}
            fill={`url(#${id}${index})`}
            opacity={opacity}
          />
        ))}
      </G>
      <Path
        d="M488.2 328.8H289.4a8 8 0 0 1-6.7-12.4c85.8-129.2 282-110 341.3 33.2 15.3 37.1 18.8 78.6 9.9 117.7a8 8 0 0 1-7.8 6.2h-181a8 8 0 0 1-5.4-13.8l73.2-68.1a36.2 36.2 0 0 0-24.7-62.8M250.3 424c0-14.6 1.6-29.1 4.8-43.3a8 8 0 0 1 7.8-6.2h181a8 8 0 0 1 5.4 13.8l-73.2 68.1a36.2 36.2 0 0 0 24.7 62.8h198.8a8 8 0 0 1 6.7 12.4c-85.8 129.2-282 110-341.3-33.2-9.7-23.6-14.7-49-14.7-74.4"
        fill="#fff"
      />
    </Svg>
  )
}

const square = { x: 35.2, y: 35.2, width: 820.6, height: 820.6 }

interface Layer {
  shape: 'linear' | 'radial'
  opacity?: number
  /** Lays the unit gradient (from 0 to 1, or about 0 with radius 1) into the drawing. */
  transform: string
  /** Offset, colour and opacity. */
  stops: [number, string, number?][]
}

// From the lowest to the white sheen on top.
const layers: Layer[] = [
  {
    shape: 'linear',
    opacity: 0.8,
    transform: 'matrix(-380 330 -330 -380 980 -40)',
    stops: [
      [0, '#35d07f', 0],
      [1, '#00d063'],
    ],
  },
  {
    shape: 'linear',
    transform: 'matrix(560 -300 300 560 110 720)',
    stops: [
      [0, '#f8cd0c'],
      [0.3, '#f2ce27'],
      [1, '#86d23c', 0],
    ],
  },
  {
    shape: 'linear',
    transform: 'matrix(190 -330 330 190 250 800)',
    stops: [
      [0, '#fdeb3f'],
      [1, '#fbc74b', 0],
    ],
  },
  {
    shape: 'radial',
    transform: 'matrix(330 -90 120 300 700 200)',
    stops: [
      [0, '#00e09d'],
      [0.2, '#00e09d', 0.9],
      [1, '#3beb9f', 0],
    ],
  },
  {
    shape: 'radial',
    transform: 'matrix(330 160 -190 380 780 480)',
    stops: [
      [0, '#19cf7a'],
      [1, '#82d148', 0],
    ],
  },
  {
    shape: 'radial',
    transform: 'matrix(330 190 -130 230 300 700)',
    stops: [
      [0, '#f79a0f'],
      [0.3, '#f4a227', 0.9],
      [1, '#e6c832', 0],
    ],
  },
  {
    shape: 'linear',
    transform: 'matrix(80 300 -300 80 420 60)',
    stops: [
      [0, '#39e2a4'],
      [1, '#67e290', 0],
    ],
  },
  {
    shape: 'radial',
    opacity: 0.6,
    transform: 'matrix(250 0 0 210 470 440)',
    stops: [
      [0, '#73d444'],
      [0.3, '#73d444', 0.5],
      [1, '#73d444', 0],
    ],
  },
  {
    shape: 'radial',
    transform: 'matrix(250 -110 120 270 150 250)',
    stops: [
      [0, '#00cf5c'],
      [0.3, '#00cf5c', 0.8],
      [0.6, '#00d05b', 0.2],
      [1, '#00d05b', 0],
    ],
  },
  {
    shape: 'radial',
    opacity: 0.5,
    transform: 'matrix(300 -70 70 230 300 210)',
    stops: [
      [0, '#fff', 0.7],
      [0.8, '#fff', 0],
      [1, '#fff', 0],
    ],
  },
]
