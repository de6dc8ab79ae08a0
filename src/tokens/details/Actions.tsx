import type { RefObject } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, useWindowDimensions, View } from 'react-native'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { AssetsEvents } from 'src/analytics/Events'
import type { BottomSheetHandle } from 'src/components/BottomSheetBase'
import Button, { BtnSizes, TextSizes } from 'src/components/Button'
import QuickActionsMore from 'src/icons/quick-actions/More'
import { Colors } from 'src/styles/colors'
import { Spacing } from 'src/styles/styles'
import { getTokenAnalyticsProps } from 'src/tokens/analytics'
import type { TokenAction } from 'src/tokens/details/useActions'
import { TokenActionName, type TokenInfo } from 'src/tokens/types'

const MAX_BUTTONS = 3

interface Props {
  token: TokenInfo
  actions: TokenAction[]
  /** The sheet with all actions. */
  bottomSheetRef: RefObject<BottomSheetHandle | null>
}

/** The first actions as buttons; when there are more, the last button opens the list of them all. */
export default function Actions({ token, actions, bottomSheetRef }: Props) {
  const { t } = useTranslation()
  const isNarrow = useWindowDimensions().width < 375
  const canWithdraw = actions.some(({ name }) => name === TokenActionName.Withdraw)
  // "Withdraw" is too long a word for a third of the screen.
  const fits = actions.length < MAX_BUTTONS || (actions.length === MAX_BUTTONS && !canWithdraw)
  const more = {
    name: TokenActionName.More,
    title: t('tokenDetails.actions.more'),
    iconComponent: QuickActionsMore,
    onPress: () => bottomSheetRef.current?.snapToIndex(0),
  }
  const buttons = fits ? actions : [...actions.slice(0, MAX_BUTTONS - 1), more]

  return (
    <View style={[styles.row, isNarrow && styles.narrowRow]}>
      {buttons.map(({ name, title, iconComponent: Icon, onPress }) => (
        <Button
          key={name}
          text={title}
          size={BtnSizes.FULL}
          textSize={isNarrow ? TextSizes.SMALL : TextSizes.MEDIUM}
          icon={<Icon color={Colors.white} />}
          iconMargin={isNarrow ? 2 : Spacing.Tiny4}
          onPress={() => {
            AppAnalytics.track(AssetsEvents.tap_token_details_action, {
              action: name,
              ...getTokenAnalyticsProps(token),
            })
            onPress()
          }}
          style={styles.button}
          touchableStyle={styles.touchable}
          testID={`TokenDetails/Action/${name}`}
        />
      ))}
    </View>
  )
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    gap: Spacing.Smallest8,
    paddingHorizontal: Spacing.Thick24,
    paddingVertical: Spacing.Thick24,
  },
  narrowRow: { gap: Spacing.Tiny4, paddingHorizontal: Spacing.Regular16 },
  // A long word takes the room that its neighbours don't need, or else the next line.
  button: { flexGrow: 1 },
  touchable: { paddingHorizontal: Spacing.Smallest8 },
})
