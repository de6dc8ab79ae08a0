import { useTranslation } from 'react-i18next'
import { StyleSheet } from 'react-native'
import Animated, { useAnimatedStyle, useSharedValue } from 'react-native-reanimated'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { BuilderHooksEvents } from 'src/analytics/Events'
import Text from 'src/components/Text'
import Touchable from 'src/components/Touchable'
import { useShowOrHideAnimation } from 'src/components/useShowOrHideAnimation'
import { hooksPreviewStatusSelector } from 'src/positions/selectors'
import { previewModeDisabled } from 'src/positions/slice'
import { useDispatch, useSelector } from 'src/store/hooks'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'

const waiting = { backgroundColor: Colors.gray2, color: Colors.black }
const looks = {
  idle: waiting,
  loading: waiting,
  success: { backgroundColor: Colors.accent, color: Colors.white },
  error: { backgroundColor: Colors.errorDark, color: Colors.white },
}

/** One line, whatever the text size: more would cover the headers' buttons. */
const LINE_HEIGHT = 16
const hitSlop = { top: 18, right: 10, bottom: 10, left: 10 }

/** Its colour tells whether the developer's service answers. */
export default function PreviewStrip({
  isShown,
  onGone,
}: {
  isShown: boolean
  onGone: () => void
}) {
  const { t } = useTranslation()
  const dispatch = useDispatch()
  const { top } = useSafeAreaInsets()
  const { backgroundColor, color } = looks[useSelector(hooksPreviewStatusSelector)]

  const progress = useSharedValue(0)
  useShowOrHideAnimation(progress, isShown, () => {}, onGone)
  const slide = useAnimatedStyle(() => ({
    transform: [{ translateY: (progress.get() - 1) * (top + LINE_HEIGHT) }],
  }))

  const disable = () => {
    AppAnalytics.track(BuilderHooksEvents.hooks_disable_preview)
    dispatch(previewModeDisabled())
  }

  return (
    <Animated.View
      style={[styles.strip, { backgroundColor, paddingTop: top }, slide]}
      testID="HooksPreviewModeBanner"
    >
      <Touchable onPress={disable} hitSlop={hitSlop} style={styles.button}>
        <Text numberOfLines={1} allowFontScaling={false} style={[typeScale.labelXSmall, { color }]}>
          {t('hooksPreview.bannerTitle')}
        </Text>
      </Touchable>
    </Animated.View>
  )
}

const styles = StyleSheet.create({
  strip: { position: 'absolute', top: 0, left: 0, right: 0, alignItems: 'center' },
  button: { height: LINE_HEIGHT, maxWidth: '100%' },
})
