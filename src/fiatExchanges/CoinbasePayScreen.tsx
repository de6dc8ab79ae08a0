import type { NativeStackScreenProps } from '@react-navigation/native-stack'
import { useEffect } from 'react'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { CoinbasePayEvents } from 'src/analytics/Events'
import type { Screens } from 'src/navigator/Screens'
import type { StackParamList } from 'src/navigator/types'
import WebViewScreen from 'src/webview/WebViewScreen'

type Props = NativeStackScreenProps<StackParamList, Screens.CoinbasePayScreen>

export default function CoinbasePayScreen({ route, navigation }: Props) {
  useEffect(
    () =>
      navigation.addListener('beforeRemove', () =>
        AppAnalytics.track(CoinbasePayEvents.coinbase_pay_flow_exit)
      ),
    [navigation]
  )
  return <WebViewScreen route={route} navigation={navigation} />
}

CoinbasePayScreen.navigationOptions = WebViewScreen.navigationOptions
