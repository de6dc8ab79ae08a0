import { BottomSheetView } from '@gorhom/bottom-sheet'
import type { RouteProp } from '@react-navigation/native'
import { useTranslation } from 'react-i18next'
import { useWindowDimensions } from 'react-native'
import { fetchFiatConnectProviders } from 'src/fiatconnect/slice'
import { CICOFlow, FiatExchangeFlow } from 'src/fiatExchanges/types'
import { useFilterChips } from 'src/fiatExchanges/useFilterChips'
import { navigate } from 'src/navigator/NavigationService'
import { Screens } from 'src/navigator/Screens'
import type { StackParamList } from 'src/navigator/types'
import { useDispatch } from 'src/store/hooks'
import { resolveCurrency } from 'src/tokens/currencies'
import { useCashInTokens, useCashOutTokens, useSpendTokens } from 'src/tokens/hooks'
import { sortCicoTokens } from 'src/tokens/orders'
import TokenBottomSheet from 'src/tokens/picker/TokenBottomSheet'
import { type TokenInfo, TokenPickerOrigin } from 'src/tokens/types'
import { useOnMount } from 'src/utils/useOnMount'

interface Props {
  route: RouteProp<StackParamList, Screens.FiatExchangeCurrencyBottomSheet>
}

/** The choice of the token to buy, sell or spend. */
export default function FiatExchangeCurrencyBottomSheet({ route }: Props) {
  const { flow, networkId } = route.params
  const { t } = useTranslation()
  const { height } = useWindowDimensions()
  const tokens = {
    [FiatExchangeFlow.CashIn]: useCashInTokens(),
    [FiatExchangeFlow.CashOut]: useCashOutTokens(true),
    [FiatExchangeFlow.Spend]: useSpendTokens(),
  }[flow]
  const filterChips = useFilterChips(flow, networkId)
  const dispatch = useDispatch()
  // The amount screen needs fresh providers for the short way to an account that was used before.
  useOnMount(() => void dispatch(fetchFiatConnectProviders()))

  const choose = ({ tokenId, symbol }: TokenInfo) => {
    if (flow === FiatExchangeFlow.Spend) {
      navigate(Screens.BidaliScreen, { currency: resolveCurrency(symbol) })
    } else {
      navigate(Screens.FiatExchangeAmount, { tokenId, flow: CICOFlow[flow], tokenSymbol: symbol })
    }
  }

  return (
    // The height stays while filters change the list.
    <BottomSheetView style={{ height: 0.75 * height }}>
      <TokenBottomSheet
        isScreen
        origin={TokenPickerOrigin[flow]}
        title={t('sendEnterAmountScreen.selectToken')}
        tokens={[...tokens].sort(sortCicoTokens)}
        filterChips={filterChips}
        onTokenSelected={choose}
      />
    </BottomSheetView>
  )
}
