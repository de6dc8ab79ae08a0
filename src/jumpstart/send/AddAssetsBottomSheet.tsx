import type { RefObject } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, Text, View } from 'react-native'
import BottomSheet from 'src/components/BottomSheet'
import type { BottomSheetHandle } from 'src/components/BottomSheetBase'
import Touchable from 'src/components/Touchable'
import QuickActionsAdd from 'src/icons/quick-actions/Add'
import QuickActionsSend from 'src/icons/quick-actions/Send'
import SwapArrows from 'src/icons/SwapArrows'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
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
            <Touchable
              key={name}
              onPress={onPress}
              borderRadius={20}
              style={styles.card}
              testID={`${sheet.testId}/${name}`}
            >
              <Icon color={Colors.black} />
              <View style={styles.texts}>
                <Text style={styles.title}>{t(title)}</Text>
                <Text style={styles.details}>{details}</Text>
              </View>
            </Touchable>
          )
        })}
      </View>
    </BottomSheet>
  )
}

const styles = StyleSheet.create({
  cards: { gap: Spacing.Regular16, marginTop: Spacing.Regular16 },
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.Regular16,
    padding: Spacing.Regular16,
    borderRadius: 20,
    backgroundColor: Colors.gray1,
  },
  texts: { flex: 1 },
  title: { ...typeScale.labelMedium, color: Colors.black },
  details: { ...typeScale.bodySmall, color: Colors.black },
})
