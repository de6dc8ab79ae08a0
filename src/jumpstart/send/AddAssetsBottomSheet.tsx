import type { RefObject } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import BottomSheet from 'src/components/BottomSheet'
import type { BottomSheetHandle } from 'src/components/BottomSheetBase'
import ChoiceCard from 'src/components/ChoiceCard'
import QuickActionsAdd from 'src/icons/quick-actions/Add'
import QuickActionsSend from 'src/icons/quick-actions/Send'
import SwapArrows from 'src/icons/SwapArrows'
import { Spacing } from 'src/styles/styles'
import { TokenActionName } from 'src/tokens/types'

const looks = {
  [TokenActionName.Add]: { Icon: QuickActionsAdd, title: 'addFundsActions.add' },
  [TokenActionName.Transfer]: { Icon: QuickActionsSend, title: 'addFundsActions.transfer' },
  [TokenActionName.Swap]: { Icon: SwapArrows, title: 'addFundsActions.swap' },
} as const

export interface AddAssetsAction {
  name: keyof typeof looks
  details: string
  onPress: () => void
}

interface Props {
  forwardedRef: RefObject<BottomSheetHandle | null>
  title: string
  description: string
  actions: AddAssetsAction[]
  testId: string
}

export default function AddAssetsBottomSheet({ actions, ...sheet }: Props) {
  const { t } = useTranslation()
  return (
    <BottomSheet {...sheet}>
      <View style={styles.cards}>
        {actions.map(({ name, details, onPress }) => {
          const { Icon, title } = looks[name]
          return (
            <ChoiceCard
              key={name}
              title={t(title)}
              details={details}
              iconComponent={Icon}
              onPress={onPress}
              testID={`${sheet.testId}/${name}`}
            />
          )
        })}
      </View>
    </BottomSheet>
  )
}

const styles = StyleSheet.create({
  cards: { gap: Spacing.Regular16, marginTop: Spacing.Regular16 },
})
