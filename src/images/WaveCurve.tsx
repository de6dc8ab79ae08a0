import Svg, { Path, type SvgProps } from 'react-native-svg'

export default function WaveCurve({
  width = 344,
  height = 119,
  style,
}: Pick<SvgProps, 'width' | 'height' | 'style'>) {
  return (
    <Svg width={width} height={height} viewBox="0 0 344 119" fill="none" style={style}>
      <Path
        d="M-8 46C18 18 44 6 72 8c40 3 52 44 92 46 30 1 40-16 68-14 46 4 66 48 120 90H-8Z"
        fill="#6E75F0"
      />
    </Svg>
  )
}
