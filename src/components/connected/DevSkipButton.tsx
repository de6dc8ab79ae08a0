import { StyleSheet, View } from 'react-native'
import { devModeTriggerClicked } from 'src/account/actions'
import { devModeSelector } from 'src/account/selectors'
import Touchable from 'src/components/Touchable'
import { navigate } from 'src/navigator/NavigationService'
import type { Screens } from 'src/navigator/Screens'
import { useDispatch, useSelector } from 'src/store/hooks'
import { Colors } from 'src/styles/colors'

interface Props {
  /** Opened when the screen is skipped. */
  nextScreen?: Screens
  /** Called before the next screen opens. */
  onSkip?: () => void
}

/**
 * Lets developers skip a screen. For everyone else it is an invisible corner that counts taps: so it stands first on its
 * screen, and all that others press lies above it.
 */
export default function DevSkipButton({ nextScreen, onSkip }: Props) {
  const dispatch = useDispatch()
  const isDeveloper = useSelector(devModeSelector)

  const skip = () => {
    onSkip?.()
    if (nextScreen) navigate(nextScreen as Screens.TabNavigator)
  }

  return (
    <View style={[styles.corner, isDeveloper && styles.onTop]}>
      {isDeveloper ? (
        <Touchable
          onPress={skip}
          accessibilityLabel="Skip"
          testID={nextScreen ? `ButtonSkipTo${nextScreen}` : 'ButtonSkip'}
        >
          <View style={styles.button} />
        </Touchable>
      ) : (
        <Touchable
          onPress={() => dispatch(devModeTriggerClicked())}
          style={styles.hidden}
          accessible={false}
          aria-hidden
          tabIndex={-1}
        />
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  corner: {
    position: 'absolute',
    top: 10,
    right: 10,
    width: 60,
    height: 35,
    alignItems: 'flex-end',
  },
  onTop: { zIndex: 100 },
  button: { width: 25, height: 25, backgroundColor: Colors.error },
  hidden: { width: '100%', height: '100%' },
})
