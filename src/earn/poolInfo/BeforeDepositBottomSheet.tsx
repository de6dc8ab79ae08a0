import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import BottomSheet from 'src/components/BottomSheet'
import Text from 'src/components/Text'
import {
  AddAction,
  CrossChainSwapAction,
  type DepositActionProps,
  namesOf,
  SwapAction,
  SwapAndDepositAction,
  TransferAction,
} from 'src/earn/poolInfo/depositActions'
import type { ExternalExchange } from 'src/fiatExchanges/types'
import { useFeatureGate } from 'src/statsig/hooks'
import { StatsigFeatureGates } from 'src/statsig/types'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'

interface Props extends DepositActionProps {
  hasTokensOnSameNetwork: boolean
  hasTokensOnOtherNetworks: boolean
  canAdd: boolean
  exchanges: ExternalExchange[]
}

/** For a wallet that holds none of the token that a pool takes. */
export default function BeforeDepositBottomSheet({
  hasTokensOnSameNetwork,
  hasTokensOnOtherNetworks,
  canAdd,
  exchanges,
  ...action
}: Props) {
  const { t } = useTranslation()
  const { forwardedRef, token, pool } = action
  const canSwapAndDeposit =
    useFeatureGate(StatsigFeatureGates.SHOW_SWAP_AND_DEPOSIT) &&
    pool.availableShortcutIds.includes('swap-deposit') &&
    hasTokensOnSameNetwork

  return canSwapAndDeposit ? (
    <BottomSheet
      forwardedRef={forwardedRef}
      title={t('earnFlow.beforeDepositBottomSheet.youNeedTitle', namesOf(token))}
      testId="Earn/BeforeDepositBottomSheet"
    >
      <View style={styles.actions}>
        <SwapAndDepositAction {...action} />
        <Text style={styles.alternative}>
          {t('earnFlow.beforeDepositBottomSheet.crossChainAlternativeDescription', namesOf(token))}
        </Text>
        {hasTokensOnOtherNetworks && <CrossChainSwapAction {...action} />}
        {canAdd && <AddAction {...action} />}
      </View>
    </BottomSheet>
  ) : (
    <BottomSheet
      forwardedRef={forwardedRef}
      title={t('earnFlow.beforeDepositBottomSheet.beforeYouCanDepositTitle')}
      description={t('earnFlow.beforeDepositBottomSheet.beforeYouCanDepositDescription')}
      testId="Earn/BeforeDepositBottomSheet"
    >
      <View style={styles.actions}>
        {(hasTokensOnSameNetwork || hasTokensOnOtherNetworks) && <SwapAction {...action} />}
        {canAdd && <AddAction {...action} />}
        <TransferAction {...action} exchanges={exchanges} />
      </View>
    </BottomSheet>
  )
}

const styles = StyleSheet.create({
  actions: { gap: Spacing.Regular16, marginTop: Spacing.Smallest8 },
  alternative: typeScale.bodySmall,
})
