import type { RouteProp } from '@react-navigation/native'
import { useTranslation } from 'react-i18next'
import { Platform, StyleSheet, View } from 'react-native'
import { WalletConnectPairingOrigin } from 'src/analytics/types'
import ActivityIndicator from 'src/components/ActivityIndicator'
import BottomSheetScrollView from 'src/components/BottomSheetScrollView'
import Text from 'src/components/Text'
import type { Screens } from 'src/navigator/Screens'
import type { StackParamList } from 'src/navigator/types'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'
import { requestKey } from 'src/walletConnect/questions'
import ActionRequest from 'src/walletConnect/sheet/ActionRequest'
import ConnectionTimedOut from 'src/walletConnect/sheet/ConnectionTimedOut'
import SessionRequest from 'src/walletConnect/sheet/SessionRequest'
import { WalletConnectRequestType } from 'src/walletConnect/types'

interface Props {
  route: RouteProp<StackParamList, Screens.WalletConnectRequest>
}

/** The sheet on which the user answers dapps. By its key each question starts unanswered. */
export default function WalletConnectRequest({ route: { params } }: Props) {
  const isNotice =
    params.type === WalletConnectRequestType.Loading ||
    params.type === WalletConnectRequestType.TimeOut
  return (
    <BottomSheetScrollView containerStyle={isNotice && styles.notice}>
      {params.type === WalletConnectRequestType.Loading && <Loading origin={params.origin} />}
      {params.type === WalletConnectRequestType.Session && (
        <SessionRequest key={params.pendingSession.id} {...params} />
      )}
      {params.type === WalletConnectRequestType.Action && (
        <ActionRequest key={requestKey(params.pendingAction)} {...params} />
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
