import type { RefObject } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { EarnEvents } from 'src/analytics/Events'
import BottomSheet from 'src/components/BottomSheet'
import type { BottomSheetHandle } from 'src/components/BottomSheetBase'
import ActionCard, { type EarnAction } from 'src/earn/poolInfo/ActionCard'
import { poolProperties } from 'src/earn/utils'
import Exit from 'src/icons/Exit'
import QuickActionsWithdraw from 'src/icons/quick-actions/Withdraw'
import Trophy from 'src/icons/Trophy'
import { navigate } from 'src/navigator/NavigationService'
import { Screens } from 'src/navigator/Screens'
import type { EarnPosition } from 'src/positions/types'
import { Spacing } from 'src/styles/styles'

interface ActionProps {
  forwardedRef: RefObject<BottomSheetHandle | null>
  pool: EarnPosition
}

export default function WithdrawBottomSheet({
  canClaim,
  ...action
}: ActionProps & { canClaim: boolean }) {
  const { t } = useTranslation()
  return (
    <BottomSheet
      forwardedRef={action.forwardedRef}
      title={t('earnFlow.poolInfoScreen.withdrawBottomSheet.title')}
      testId="Earn/WithdrawBottomSheet"
    >
      <View style={styles.actions}>
        <PartialWithdrawAction {...action} hasRewards={canClaim} />
        {canClaim && <ClaimAction {...action} />}
        <ExitAction {...action} hasRewards={canClaim} />
      </View>
    </BottomSheet>
  )
}

/** The texts for what a pool pays out, by what the pool calls it. */
const payoutTexts = ({ dataProps }: EarnPosition) =>
  dataProps.claimType === 'rewards'
    ? ({
        withdraw: 'earnFlow.poolInfoScreen.withdrawBottomSheet.withdrawAndClaimRewardsDescription',
        claimTitle: 'earnFlow.poolInfoScreen.withdrawBottomSheet.claimRewards',
        claim: 'earnFlow.poolInfoScreen.withdrawBottomSheet.claimRewardsDescription',
        exit: 'earnFlow.poolInfoScreen.withdrawBottomSheet.exitWithRewardsDescription',
      } as const)
    : ({
        withdraw: 'earnFlow.poolInfoScreen.withdrawBottomSheet.withdrawAndClaimEarningsDescription',
        claimTitle: 'earnFlow.poolInfoScreen.withdrawBottomSheet.claimEarnings',
        claim: 'earnFlow.poolInfoScreen.withdrawBottomSheet.claimEarningsDescription',
        exit: 'earnFlow.poolInfoScreen.withdrawBottomSheet.exitWithEarningsDescription',
      } as const)

function WithdrawAction({ forwardedRef, pool, ...action }: ActionProps & EarnAction) {
  const onPress = () => {
    AppAnalytics.track(EarnEvents.earn_select_withdraw_type, {
      type: action.name,
      ...poolProperties(pool),
    })
    action.onPress()
    forwardedRef.current?.close()
  }
  return <ActionCard action={{ ...action, onPress }} />
}

function PartialWithdrawAction({ hasRewards, ...props }: ActionProps & { hasRewards: boolean }) {
  const { t } = useTranslation()
  const { pool } = props
  const alsoClaims = hasRewards && pool.dataProps.withdrawalIncludesClaim
  return (
    <WithdrawAction
      {...props}
      name="PartialWithdraw"
      title={t(
        alsoClaims
          ? 'earnFlow.poolInfoScreen.withdrawBottomSheet.withdrawAndClaim'
          : 'earnFlow.poolInfoScreen.withdraw'
      )}
      details={t(
        alsoClaims
          ? payoutTexts(pool).withdraw
          : 'earnFlow.poolInfoScreen.withdrawBottomSheet.withdrawDescription'
      )}
      iconComponent={QuickActionsWithdraw}
      onPress={() => navigate(Screens.EarnEnterAmount, { pool, mode: 'withdraw' })}
    />
  )
}

function ClaimAction(props: ActionProps) {
  const { t } = useTranslation()
  const { pool } = props
  return (
    <WithdrawAction
      {...props}
      name="Claim"
      title={t(payoutTexts(pool).claimTitle)}
      details={t(payoutTexts(pool).claim)}
      iconComponent={Trophy}
      onPress={() => navigate(Screens.EarnConfirmationScreen, { pool, mode: 'Claim' })}
    />
  )
}

function ExitAction({ hasRewards, ...props }: ActionProps & { hasRewards: boolean }) {
  const { t } = useTranslation()
  const { pool } = props
  return (
    <WithdrawAction
      {...props}
      name="Exit"
      title={t('earnFlow.poolInfoScreen.withdrawBottomSheet.exit')}
      details={t(
        hasRewards
          ? payoutTexts(pool).exit
          : 'earnFlow.poolInfoScreen.withdrawBottomSheet.exitDescription'
      )}
      iconComponent={Exit}
      onPress={() => navigate(Screens.EarnConfirmationScreen, { pool, mode: 'Exit' })}
    />
  )
}

const styles = StyleSheet.create({
  actions: { gap: Spacing.Regular16, marginTop: Spacing.Smallest8 },
})
