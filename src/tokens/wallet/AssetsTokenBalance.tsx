import { useState } from 'react'
import { useTranslation } from 'react-i18next'
import { Pressable, StyleSheet, View } from 'react-native'
import Animated, { useAnimatedStyle, useSharedValue } from 'react-native-reanimated'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { AssetsEvents } from 'src/analytics/Events'
import Text from 'src/components/Text'
import Touchable from 'src/components/Touchable'
import { useShowOrHideAnimation } from 'src/components/useShowOrHideAnimation'
import InfoIcon from 'src/icons/InfoIcon'
import { textLength } from 'src/platform/textScaling'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { getShadowStyle, iconHitslop, Shadow, Spacing } from 'src/styles/styles'
import TokenBalance from 'src/tokens/wallet/TokenBalance'
import { useErrorMessageWithRefresh } from 'src/tokens/wallet/useErrorMessageWithRefresh'

/** The wallet tab's title and total. With positions in it, the total has an explanation. */
export default function AssetsTokenBalance({ showInfo }: { showInfo: boolean }) {
  const { t } = useTranslation()
  const [isInfoWanted, setIsInfoWanted] = useState(false)
  const [isInfoDrawn, setIsInfoDrawn] = useState(false)
  const opacity = useSharedValue(0)
  const animatedStyle = useAnimatedStyle(() => ({ opacity: opacity.get() }))

  useErrorMessageWithRefresh()
  useShowOrHideAnimation(
    opacity,
    isInfoWanted,
    () => setIsInfoDrawn(true),
    () => setIsInfoDrawn(false)
  )

  const toggleInfo = () => {
    if (!isInfoWanted) {
      AppAnalytics.track(AssetsEvents.show_asset_balance_info)
    }
    setIsInfoWanted(!isInfoWanted)
  }

  return (
    <Pressable
      accessible={false}
      tabIndex={-1}
      onPress={() => setIsInfoWanted(false)}
      style={!isInfoWanted && styles.passive}
      testID="AssetsTokenBalance"
    >
      <View style={styles.titleRow}>
        <Text accessibilityRole="header" style={styles.title}>
          {t('bottomTabsNavigator.wallet.title')}
        </Text>
        {showInfo && (
          <Touchable
            onPress={toggleInfo}
            hitSlop={iconHitslop}
            accessibilityLabel={t('moreInfo')}
            accessibilityState={{ expanded: isInfoWanted }}
            testID="AssetsTokenBalance/Info"
          >
            <InfoIcon color={Colors.gray3} />
          </Touchable>
        )}
      </View>
      <TokenBalance singleTokenViewEnabled={false} showBalanceToggle />
      {isInfoDrawn && (
        <Animated.View style={[styles.bubble, animatedStyle]}>
          <Text style={styles.bubbleText}>{t('totalAssetsInfo')}</Text>
        </Animated.View>
      )}
    </Pressable>
  )
}

const styles = StyleSheet.create({
  passive: { pointerEvents: 'box-none' },
  titleRow: {
    pointerEvents: 'box-none',
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.Smallest8,
  },
  title: { ...typeScale.labelMedium, color: Colors.gray3, pointerEvents: 'none' },
  bubble: {
    ...getShadowStyle(Shadow.Soft),
    position: 'absolute',
    top: textLength(typeScale.labelMedium.lineHeight), // below the title
    left: 0,
    right: 0,
    padding: Spacing.Regular16,
    borderRadius: 8,
    backgroundColor: Colors.white,
  },
  bubbleText: { ...typeScale.labelSmall, textAlign: 'center' },
})
