import type { RouteProp } from '@react-navigation/native'
import { useTranslation } from 'react-i18next'
import { Platform, StyleSheet, View } from 'react-native'
import { WalletConnectPairingOrigin } from 'src/analytics/types'
import ActivityIndicator from 'src/components/ActivityIndicator'
import BottomSheetScrollView from 'src/components/BottomSheetScrollView'
import Text from 'src/components/Text'
import Wall from 'src/components/Wall'
import type { Screens } from 'src/navigator/Screens'
import type { StackParamList } from 'src/navigator/types'
import { useDispatch } from 'src/store/hooks'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'
import { refusal } from 'src/walletConnect/actions'
import { requestKey } from 'src/walletConnect/questions'
import ActionRequest from 'src/walletConnect/sheet/ActionRequest'
import ConnectionTimedOut from 'src/walletConnect/sheet/ConnectionTimedOut'
import SessionRequest from 'src/walletConnect/sheet/SessionRequest'
import { WalletConnectRequestType } from 'src/walletConnect/types'

interface Props {
  route: RouteProp<StackParamList, Screens.WalletConnectRequest>
}

/**
 * The sheet on which the user answers dapps. By its key each question starts unanswered. One that can't be drawn is
 * refused, or the others would wait for it.
 */
export default function WalletConnectRequest({ route: { params } }: Props) {
  const dispatch = useDispatch()
  const isNotice =
    params.type === WalletConnectRequestType.Loading ||
    params.type === WalletConnectRequestType.TimeOut
  const question =
    params.type === WalletConnectRequestType.Session
      ? params.pendingSession
      : params.type === WalletConnectRequestType.Action && params.pendingAction
  return (
    <BottomSheetScrollView containerStyle={isNotice && styles.notice}>
      {params.type === WalletConnectRequestType.Loading && <Loading origin={params.origin} />}
      {question && (
        <Wall
          key={'topic' in question ? requestKey(question) : question.id}
          onError={() => dispatch(refusal(question, 'INTERNAL_ERROR'))}
          fallback={() => null}
        >
          {params.type === WalletConnectRequestType.Session && <SessionRequest {...params} />}
          {params.type === WalletConnectRequestType.Action && <ActionRequest {...params} />}
        </Wall>
      )}
      {params.type === WalletConnectRequestType.TimeOut && <ConnectionTimedOut />}
    </BottomSheetScrollView>
  )
}

function Loading({ origin }: { origin: WalletConnectPairingOrigin }) {
  const { t } = useTranslation()
  const isScan = origin === WalletConnectPairingOrigin.Scan
  return (
    <>
      <ActivityIndicator color={Colors.accent} />
      {/* Nothing else here takes the focus, and keys must be able to scroll the sheet. */}
      <View tabIndex={Platform.OS === 'web' ? 0 : undefined}>
        <Text style={styles.loading}>{t(isScan ? 'loadingFromScan' : 'loadingFromDeeplink')}</Text>
      </View>
    </>
  )
}

const styles = StyleSheet.create({
  notice: {
    minHeight: 370,
    alignItems: 'center',
    justifyContent: 'center',
    gap: Spacing.Regular16,
  },
  loading: { ...typeScale.labelMedium, color: Colors.gray4 },
})
