import type { NativeStackScreenProps } from '@react-navigation/native-stack'
import { useEffect } from 'react'
import { cachedQuoteParamsSelector } from 'src/fiatconnect/selectors'
import { refetchQuote } from 'src/fiatconnect/slice'
import Waiting from 'src/fiatconnect/Waiting'
import { noHeader } from 'src/navigator/headers/presets'
import { navigateHome } from 'src/navigator/NavigationService'
import type { Screens } from 'src/navigator/Screens'
import type { StackParamList } from 'src/navigator/types'
import { useDispatch, useSelector } from 'src/store/hooks'
import { useTokenInfoWithAddressBySymbol } from 'src/tokens/hooks'

type Props = NativeStackScreenProps<StackParamList, Screens.FiatConnectRefetchQuote>

/** Where the message that a provider has approved the user leads: on to the review of a fresh quote. */
export default function FiatConnectRefetchQuoteScreen({ route }: Props) {
  const { providerId, kycSchema } = route.params
  const dispatch = useDispatch()
  const cached = useSelector(cachedQuoteParamsSelector)[providerId]?.[kycSchema]
  const tokenId = useTokenInfoWithAddressBySymbol(cached?.cryptoType ?? '')?.tokenId

  useEffect(() => {
    if (!cached) return navigateHome()
    const { flow, cryptoType, cryptoAmount, fiatAmount } = cached
    if (!tokenId) throw new Error(`Token info not found for token symbol ${cryptoType}`)
    dispatch(refetchQuote({ flow, cryptoType, cryptoAmount, fiatAmount, providerId, tokenId }))
  }, [cached, providerId, tokenId, dispatch])

  return <Waiting />
}

FiatConnectRefetchQuoteScreen.navigationOptions = noHeader
