import { memo } from 'react'
import { StyleSheet, View } from 'react-native'
import Svg, { Path } from 'react-native-svg'
import { Colors } from 'src/styles/colors'
import { elevationShadowStyle } from 'src/styles/styles'

function HamburgerCard() {
  return (
    <View style={styles.card}>
      <Svg width={32} height={32} viewBox="0 0 32 32" fill="none" testID="Hamburger">
        <Path
          d="M8 10H24M8 16H24M8 22H24"
          stroke={Colors.black}
          strokeWidth={2.5}
          strokeLinecap="round"
        />
      </Svg>
    </View>
  )
}

export default memo(HamburgerCard)

const styles = StyleSheet.create({
  card: {
    width: 32,
    height: 32,
    borderRadius: 4,
    backgroundColor: Colors.white,
    alignItems: 'center',
    justifyContent: 'center',
    ...elevationShadowStyle(12),
  },
})
