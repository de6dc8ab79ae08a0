import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import Button, { BtnSizes, BtnTypes } from 'src/components/Button'
import { holdsShare } from 'src/earn/utils'
import type { EarnPosition } from 'src/positions/types'
import { readable, Spacing } from 'src/styles/styles'

interface Props {
  earnPosition: EarnPosition
  /** Left out when the wallet can't deposit. */
  onPressDeposit?: () => void
  onPressWithdraw: () => void
}

export default function ActionButtons({ earnPosition, onPressDeposit, onPressWithdraw }: Props) {
  const { t } = useTranslation()
  const paddingBottom = Math.max(useSafeAreaInsets().bottom, Spacing.Regular16)
  const { availableShortcutIds } = earnPosition
  return (
    <View style={[styles.row, { paddingBottom }]}>
      {availableShortcutIds.includes('withdraw') && holdsShare(earnPosition) && (
        <Button
          type={BtnTypes.SECONDARY}
          size={BtnSizes.FULL}
          text={t('earnFlow.poolInfoScreen.withdraw')}
          onPress={onPressWithdraw}
          style={styles.button}
          testID="WithdrawButton"
        />
      )}
      {availableShortcutIds.includes('deposit') && !!onPressDeposit && (
        <Button
          size={BtnSizes.FULL}
          text={t('earnFlow.poolInfoScreen.deposit')}
          onPress={onPressDeposit}
          style={styles.button}
          testID="DepositButton"
        />
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  row: { ...readable, flexDirection: 'row', gap: Spacing.Smallest8, padding: Spacing.Regular16 },
  button: { flex: 1 },
})
