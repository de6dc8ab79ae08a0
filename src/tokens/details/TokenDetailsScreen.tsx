import type { NativeStackScreenProps } from '@react-navigation/native-stack'
import { useRef, useState } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import type { BottomSheetHandle } from 'src/components/BottomSheetBase'
import TokenDisplay from 'src/components/connected/TokenDisplay'
import ScreenLayout from 'src/components/ScreenLayout'
import Text from 'src/components/Text'
import TokenIcon, { IconSize } from 'src/components/TokenIcon'
import { getLocalCurrencySymbol } from 'src/localCurrency/selectors'
import { headerWithBackButton } from 'src/navigator/headers/presets'
import type { Screens } from 'src/navigator/Screens'
import type { StackParamList } from 'src/navigator/types'
import PriceHistoryChart from 'src/priceHistory/PriceHistoryChart'
import { useSelector } from 'src/store/hooks'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'
import { getTokenAnalyticsProps } from 'src/tokens/analytics'
import Actions from 'src/tokens/details/Actions'
import LearnMore from 'src/tokens/details/LearnMore'
import CeloNewsFeed from 'src/tokens/details/news/CeloNewsFeed'
import PriceInfo from 'src/tokens/details/PriceInfo'
import TokenDetailsMoreActions from 'src/tokens/details/TokenDetailsMoreActions'
import { useActions } from 'src/tokens/details/useActions'
import { useTokenInfo } from 'src/tokens/hooks'
import OneLineAmount from 'src/tokens/OneLineAmount'
import TokenBalanceItem from 'src/tokens/TokenBalanceItem'
import type { TokenInfo } from 'src/tokens/types'
import { networkConfig } from 'src/web3/networkConfig'

type Props = NativeStackScreenProps<StackParamList, Screens.TokenDetails>

function TokenDetailsScreen({ route }: Props) {
  const { tokenId } = route.params
  const token = useTokenInfo(tokenId)
  // A refresh may find that the token is listed no longer. Its page then stays, without amounts.
  const [lastKnown, setLastKnown] = useState(token)
  if (token && token !== lastKnown) {
    setLastKnown(token)
  }
  const shown = token ?? lastKnown
  if (!shown) {
    throw new Error(`token with id ${tokenId} not found`)
  }
  return <TokenDetails token={shown} />
}

TokenDetailsScreen.navigationOptions = headerWithBackButton
export default TokenDetailsScreen

function TokenDetails({ token }: { token: TokenInfo }) {
  const { t } = useTranslation()
  const actions = useActions(token)
  const localCurrencySymbol = useSelector(getLocalCurrencySymbol)
  const moreActionsRef = useRef<BottomSheetHandle>(null)
  const { tokenId, name, infoUrl, isStableCoin, isNative } = token
  const hasNews = tokenId === networkConfig.celoTokenId

  return (
    <>
      <ScreenLayout hasList={hasNews} testID="TokenDetailsScreen">
        <View style={styles.price}>
          <View style={styles.titleRow}>
            <TokenIcon token={token} size={IconSize.SMALL} />
            <Text accessibilityRole="header" style={styles.name} testID="TokenDetails/Title">
              {name}
            </Text>
          </View>
          <OneLineAmount style={styles.value}>
            <TokenDisplay
              amount={1}
              tokenId={tokenId}
              errorFallback={`${localCurrencySymbol || '$'} --`}
              testID="TokenDetails/AssetValue"
            />
          </OneLineAmount>
          {!isStableCoin && <PriceInfo token={token} />}
        </View>
        {isNative && (
          <PriceHistoryChart
            tokenId={tokenId}
            chartPadding={Spacing.Thick24}
            testID={`TokenDetails/Chart/${tokenId}`}
          />
        )}
        <Actions token={token} actions={actions} bottomSheetRef={moreActionsRef} />
        <Text style={styles.yourBalance}>{t('tokenDetails.yourBalance')}</Text>
        <TokenBalanceItem token={token} containerStyle={styles.balance} />
        {!!infoUrl && (
          <LearnMore
            tokenName={name}
            infoUrl={infoUrl}
            analyticsProps={getTokenAnalyticsProps(token)}
          />
        )}
        {hasNews && <CeloNewsFeed />}
      </ScreenLayout>
      <TokenDetailsMoreActions forwardedRef={moreActionsRef} actions={actions} token={token} />
    </>
  )
}

const styles = StyleSheet.create({
  price: { paddingHorizontal: Spacing.Thick24, gap: Spacing.Tiny4 },
  titleRow: { flexDirection: 'row', alignItems: 'center', gap: Spacing.Smallest8 },
  name: { ...typeScale.labelSemiBoldMedium, flexShrink: 1, minWidth: 0 },
  value: { ...typeScale.titleLarge, color: Colors.black },
  yourBalance: { ...typeScale.labelSemiBoldMedium, paddingHorizontal: Spacing.Thick24 },
  balance: { paddingHorizontal: Spacing.Thick24, marginBottom: Spacing.Small12 },
})
