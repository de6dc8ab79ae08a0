import type { NativeStackScreenProps } from '@react-navigation/native-stack'
import { useLayoutEffect, useRef } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet } from 'react-native'
import { SafeAreaView } from 'react-native-safe-area-context'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { FiatExchangeEvents } from 'src/analytics/Events'
import { CICOFlow } from 'src/fiatExchanges/types'
import { translator } from 'src/i18n/translator'
import ShareIcon from 'src/icons/Share'
import BackButton from 'src/navigator/headers/BackButton'
import HeaderTitleWithSubtitle from 'src/navigator/headers/HeaderTitleWithSubtitle'
import { emptyHeader } from 'src/navigator/headers/presets'
import TopBarIconButtonV2 from 'src/navigator/headers/TopBarIconButtonV2'
import type { Screens } from 'src/navigator/Screens'
import type { StackParamList } from 'src/navigator/types'
import { shareQRCode } from 'src/qrcode/actions'
import QRCodeDisplay from 'src/qrcode/QRCodeDisplay'
import type { QrDrawing } from 'src/qrcode/types'
import { useDispatch } from 'src/store/hooks'
import { Colors } from 'src/styles/colors'

type Props = NativeStackScreenProps<StackParamList, Screens.ExchangeQR>

/** The wallet's address, for sending to it from an exchange. */
export default function ExchangeQR({ route, navigation }: Props) {
  const { flow, exchanges } = route.params
  const { t } = useTranslation()
  const dispatch = useDispatch()
  const qrSvgRef = useRef<QrDrawing>(null)

  useLayoutEffect(() => {
    const share = () => {
      AppAnalytics.track(FiatExchangeEvents.cico_exchange_qr_share, { flow })
      dispatch(shareQRCode(qrSvgRef.current))
    }
    navigation.setOptions({
      headerRight: () => (
        <TopBarIconButtonV2
          icon={<ShareIcon color={Colors.black} />}
          onPress={share}
          accessibilityLabel={t('share')}
          testID="shareButton"
        />
      ),
    })
  }, [navigation, dispatch, flow, t])

  return (
    <SafeAreaView edges={['bottom']} style={styles.screen}>
      <QRCodeDisplay
        qrSvgRef={qrSvgRef}
        onPressCopy={() =>
          AppAnalytics.track(FiatExchangeEvents.cico_exchange_qr_copy_address, { flow })
        }
        exchanges={exchanges}
        onPressInfo={() =>
          AppAnalytics.track(FiatExchangeEvents.cico_exchange_qr_bottom_sheet_open, { flow })
        }
        onCloseBottomSheet={() =>
          AppAnalytics.track(FiatExchangeEvents.cico_exchange_qr_bottom_sheet_close, { flow })
        }
        onPressExchange={({ name }) =>
          AppAnalytics.track(FiatExchangeEvents.cico_exchange_qr_bottom_sheet_link_press, {
            flow,
            exchange: name,
          })
        }
      />
    </SafeAreaView>
  )
}

ExchangeQR.navigationOptions = ({ route }: Props) => {
  const { flow } = route.params
  const title =
    flow === CICOFlow.CashIn
      ? translator.t('fiatExchangeFlow.cashIn.depositExchangeTitle')
      : translator.t('fiatExchangeFlow.cashOut.withdrawExchangeTitle')
  return {
    ...emptyHeader,
    headerLeft: () => (
      <BackButton eventName={FiatExchangeEvents.cico_exchange_qr_back} eventProperties={{ flow }} />
    ),
    headerTitle: () => <HeaderTitleWithSubtitle title={title} />,
  }
}

const styles = StyleSheet.create({ screen: { flex: 1, backgroundColor: Colors.white } })
