import Svg, { Circle, Path } from 'react-native-svg'

export default function NftSentIcon() {
  return (
    <Svg width={40} height={40} fill="none">
      <Circle cx={20} cy={20} r={20} fill="#ECE6F7" testID="NftSentIcon" />
      <Path
        fillRule="evenodd"
        d="M31 20A11 11 0 1 1 9 20A11 11 0 1 1 31 20ZM29 20A9 9 0 1 0 11 20A9 9 0 1 0 29 20Z"
        fill="#452C75"
      />
      <Path d="M12.9 20A7.1 7.1 0 0 1 27.1 20Z" fill="#452C75" />
    </Svg>
  )
}
