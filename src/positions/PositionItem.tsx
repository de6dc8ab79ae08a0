import { Platform, StyleSheet, View } from 'react-native'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { AssetsEvents } from 'src/analytics/Events'
import { openUrl } from 'src/app/actions'
import TokenDisplay from 'src/components/connected/TokenDisplay'
import { formatBalance, withoutRemainder } from 'src/components/formatValueToDisplay'
import Text from 'src/components/Text'
import Touchable from 'src/components/Touchable'
import { useLocalValue } from 'src/localCurrency/useLocalValue'
import { navigate } from 'src/navigator/NavigationService'
import { Screens } from 'src/navigator/Screens'
import { textLength } from 'src/platform/textScaling'
import PositionIcon from 'src/positions/PositionIcon'
import { earnPositionIdsSelector, getPositionBalanceUsd } from 'src/positions/selectors'
import type { EarnPosition, Position } from 'src/positions/types'
import { useDispatch, useSelector } from 'src/store/hooks'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'

interface Props {
  position: Position
  hideBalances?: boolean
}

/** What the wallet has in an app, and what it is worth. */
export default function PositionItem({ position, hideBalances = false }: Props) {
  const dispatch = useDispatch()
  const earnPositionIds = useSelector(earnPositionIdsSelector)
  const balanceUsd = getPositionBalanceUsd(position)
  const { text: worth } = useLocalValue(withoutRemainder(balanceUsd), formatBalance)
  const { title, description, manageUrl } = position.displayProps

  const handlePress = () => {
    AppAnalytics.track(AssetsEvents.tap_asset, {
      assetType: 'position',
      network: position.networkId,
      appId: position.appId,
      address: position.address,
      title,
      description,
      balanceUsd: balanceUsd.toNumber(),
    })
    // A pool whose details were missing or bad has no page.
    const hasDetails = position.type === 'app-token' && !!position.dataProps
    if (hasDetails && earnPositionIds.includes(position.positionId)) {
      navigate(Screens.EarnPoolInfoScreen, { pool: position as EarnPosition })
    } else if (manageUrl && Platform.OS === 'android') {
      navigate(Screens.WebViewScreen, { uri: manageUrl })
    } else if (manageUrl) {
      dispatch(openUrl(manageUrl, true))
    }
  }

  return (
    <Touchable onPress={handlePress} style={styles.row} testID="PositionItem">
      <PositionIcon position={position} />
      <View style={styles.beside}>
        <View style={styles.texts}>
          <Text numberOfLines={1} style={styles.title}>
            {title}
          </Text>
          <Text style={styles.subtitle}>{description}</Text>
        </View>
        {!hideBalances && (
          <View style={styles.amounts}>
            {balanceUsd.isZero() ? (
              <Text style={styles.title}>-</Text>
            ) : (
              <Text style={styles.title}>{worth}</Text>
            )}
            {position.type === 'app-token' && (
              <TokenDisplay
                amount={position.balance}
                tokenId={position.tokenId}
                showLocalAmount={false}
                isBalance
                style={styles.subtitle}
              />
            )}
          </View>
        )}
      </View>
    </Touchable>
  )
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.Regular16,
    paddingVertical: Spacing.Small12,
    paddingHorizontal: Spacing.Regular16,
  },
  beside: { flex: 1, flexDirection: 'row', flexWrap: 'wrap', columnGap: Spacing.Smallest8 },
  // With large texts the amounts go below, so that the position keeps its name.
  texts: { flexGrow: 1, flexBasis: textLength(96) },
  amounts: { alignItems: 'flex-end', marginLeft: 'auto' },
  title: { ...typeScale.labelMedium, color: Colors.black },
  subtitle: { ...typeScale.bodySmall, color: Colors.gray3 },
})
