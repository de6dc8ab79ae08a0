import Svg, { Path, type SvgProps } from 'react-native-svg'

export default function Blob({
  width = 210,
  height = 212.5,
  style,
}: Pick<SvgProps, 'width' | 'height' | 'style'>) {
  return (
    <Svg width={width} height={height} viewBox="0 0 210 212.5" fill="none" style={style}>
      <Path
        d="M209 101c-.4 28.5-9.5 54.2-29 75s-46.8 35.4-75 35.5-56.3-14.1-75.7-34.8C9.9 155.9 1.6 129.5 1.5 101s7.7-55.4 27.1-76.4S76.2-10.9 105-11s57.6 13.9 77.1 34.9S209.4 72.5 209 101"
        fill="#FFD62C"
      />
    </Svg>
  )
}
