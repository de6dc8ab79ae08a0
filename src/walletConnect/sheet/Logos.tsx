import { Image } from 'expo-image'
import { StyleSheet, View } from 'react-native'
import Logo from 'src/images/Logo'
import { Colors } from 'src/styles/colors'
import { Spacing, shadowStyles } from 'src/styles/styles'
import { parseUrl } from 'src/utils/webAddress'

/** The app's mark beside the dapp's. */
export default function Logos({ dappImageUrl }: { dappImageUrl?: string }) {
  if (!dappImageUrl) return null
  // A vector image is mostly a bare mark, which wants a margin. The others fill their disc.
  const isVector = !!parseUrl(dappImageUrl)?.pathname.toLowerCase().endsWith('.svg')
  return (
    <View style={styles.row} aria-hidden>
      <View style={styles.disc}>
        <Logo size={MARK} />
      </View>
      <View style={[styles.disc, !isVector && styles.overlapping]}>
        <Image
          source={dappImageUrl}
          style={isVector ? styles.mark : styles.picture}
          contentFit={isVector ? 'contain' : 'cover'}
          accessibilityLabel=""
        />
      </View>
    </View>
  )
}

const MARK = 24
const DISC = 40
const round = { width: DISC, height: DISC, borderRadius: DISC / 2 }

const styles = StyleSheet.create({
  row: { flexDirection: 'row' },
  disc: {
    ...round,
    ...shadowStyles.softShadowLight,
    backgroundColor: Colors.white,
    alignItems: 'center',
    justifyContent: 'center',
  },
  overlapping: { marginLeft: -Spacing.Tiny4 },
  mark: { width: MARK, height: MARK },
  picture: round,
})
