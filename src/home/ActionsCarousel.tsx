/*
 * Shows the home screen's quick actions as a row of cards that scrolls sideways. The `actions`
 * table ties a name to its title key, icon and destination, and the component draws a card for
 * each enabled name. `useCuttingGap` takes the measurements of the row and its cards and gives the
 * gap between them. A press is tracked before the destination opens.
 */
import type { ComponentType } from 'react'
import { useTranslation } from 'react-i18next'
import { type ColorValue, ScrollView, StyleSheet } from 'react-native'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { HomeEvents } from 'src/analytics/Events'
import { HomeActionName } from 'src/buildFeatures'
import Card from 'src/components/Card'
import { SHOWS_SIDEWAYS_BAR } from 'src/components/sidewaysBar'
import Text from 'src/components/Text'
import Touchable from 'src/components/Touchable'
import { useCuttingGap } from 'src/components/useCuttingGap'
import { ENABLED_QUICK_ACTIONS } from 'src/config'
import { FiatExchangeFlow } from 'src/fiatExchanges/types'
import QuickActionsAdd from 'src/icons/quick-actions/Add'
import QuickActionsReceive from 'src/icons/quick-actions/Receive'
import QuickActionsSend from 'src/icons/quick-actions/Send'
import QuickActionsWithdraw from 'src/icons/quick-actions/Withdraw'
import SwapArrows from 'src/icons/SwapArrows'
import { navigate } from 'src/navigator/NavigationService'
import { Screens } from 'src/navigator/Screens'
import { useSelector } from 'src/store/hooks'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'
import { isAppSwapsEnabledSelector } from 'src/swap/selectors'

/**
 * `satisfies` demands an entry for each `HomeActionName`, so a name added there doesn't compile
 * without one here, while `as const` keeps the titles as literal keys for `t`. The order of the
 * cards comes from `ENABLED_QUICK_ACTIONS`, not from this table.
 */
const actions = {
  [HomeActionName.Send]: {
    title: 'homeActions.send',
    Icon: QuickActionsSend,
    open: () => navigate(Screens.SendSelectRecipient),
  },
  [HomeActionName.Receive]: {
    title: 'homeActions.receive',
    Icon: QuickActionsReceive,
    // The nested `screen` parameter names the screen to open inside the navigator.
    open: () => navigate(Screens.QRNavigator, { screen: Screens.QRCode }),
  },
  [HomeActionName.Add]: {
    title: 'homeActions.add',
    Icon: QuickActionsAdd,
    open: () =>
      navigate(Screens.FiatExchangeCurrencyBottomSheet, { flow: FiatExchangeFlow.CashIn }),
  },
  [HomeActionName.Swap]: {
    title: 'homeActions.swap',
    Icon: SwapArrows,
    open: () => navigate(Screens.SwapScreenWithBack),
  },
  [HomeActionName.Withdraw]: {
    title: 'homeActions.withdraw',
    Icon: QuickActionsWithdraw,
    open: () => navigate(Screens.WithdrawSpend),
  },
} as const satisfies Record<
  HomeActionName,
  { title: string; Icon: ComponentType<{ color: ColorValue }>; open: () => void }
>

export default function ActionsCarousel() {
  const { t } = useTranslation()
  const isSwapEnabled = useSelector(isAppSwapsEnabledSelector)
  // The configured order is kept: Send, Swap, Add without swaps gives Send, Add.
  const names = ENABLED_QUICK_ACTIONS.filter(
    (name) => isSwapEnabled || name !== HomeActionName.Swap
  )
  // A hook has to run on each render, so this stays above the early return. It is given the row's
  // own padding, which keeps the two equal when the style changes.
  const { gap, measureRow, measureItem } = useCuttingGap(Spacing.Regular16, styles.row.padding)
  // An empty row would still take up its padding.
  if (names.length === 0) return null

  return (
    <ScrollView
      horizontal
      showsHorizontalScrollIndicator={SHOWS_SIDEWAYS_BAR}
      onLayout={measureRow}
      contentContainerStyle={[styles.row, { gap }]}
      testID="HomeActionsCarousel"
    >
      {names.map((name, index) => {
        // `names` is already filtered, so the indexes given to `measureItem` have no hole where
        // Swap was left out.
        const { title, Icon, open } = actions[name]
        const handlePress = () => {
          AppAnalytics.track(HomeEvents.home_action_pressed, { action: name })
          open()
        }
        return (
          <Card
            key={name}
            shadow={null}
            onLayout={measureItem(index)}
            style={styles.card}
            testID={`HomeAction-${name}`}
          >
            <Touchable
              onPress={handlePress}
              borderRadius={10}
              style={styles.touchable}
              testID={`HomeActionTouchable-${name}`}
            >
              <Icon color={Colors.successDark} />
              <Text
                numberOfLines={1}
                allowFontScaling={false}
                style={styles.title}
                testID={`HomeAction/Title-${name}`}
              >
                {t(title)}
              </Text>
            </Touchable>
          </Card>
        )
      })}
    </ScrollView>
  )
}

/**
 * Read when the component renders, by which time the module has run to its end, so it may stand
 * below its use. The card has no padding of its own: the touchable brings it, which makes the
 * whole card react to a press. Both have a radius of 10 so that their corners match.
 */
const styles = StyleSheet.create({
  row: { padding: Spacing.Regular16 },
  // A long word makes its card wider rather than being cut.
  card: { minWidth: 84, padding: 0, borderRadius: 10, backgroundColor: Colors.successLight },
  touchable: {
    alignItems: 'center',
    gap: Spacing.Smallest8,
    paddingVertical: Spacing.Regular16,
    paddingHorizontal: Spacing.Smallest8,
  },
  title: { ...typeScale.labelSmall, color: Colors.successDark },
})
