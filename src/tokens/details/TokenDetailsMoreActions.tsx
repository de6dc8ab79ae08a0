import type { RefObject } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { AssetsEvents } from 'src/analytics/Events'
import BottomSheet from 'src/components/BottomSheet'
import type { BottomSheetHandle } from 'src/components/BottomSheetBase'
import Text from 'src/components/Text'
import Touchable from 'src/components/Touchable'
import { textLength } from 'src/platform/textScaling'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'
import { getTokenAnalyticsProps } from 'src/tokens/analytics'
import type { TokenAction } from 'src/tokens/details/useActions'
import type { TokenInfo } from 'src/tokens/types'

interface Props {
  forwardedRef: RefObject<BottomSheetHandle | null>
  actions: TokenAction[]
  token: TokenInfo
}

export default function TokenDetailsMoreActions({ forwardedRef, actions, token }: Props) {
  const { t } = useTranslation()
  const handlePress = ({ name, onPress }: TokenAction) => {
    AppAnalytics.track(AssetsEvents.tap_token_details_bottom_sheet_action, {
      action: name,
      ...getTokenAnalyticsProps(token),
    })
    onPress()
    forwardedRef.current?.close()
  }
  return (
    <BottomSheet
      forwardedRef={forwardedRef}
      title={t('tokenDetails.moreActions')}
      testId="TokenDetailsMoreActions"
    >
      {actions.map((action) => {
        const { name, title, details, iconComponent: Icon } = action
        return (
          <Touchable
            key={name}
            onPress={() => handlePress(action)}
            style={styles.row}
            testID={`TokenDetailsMoreActions/${name}`}
          >
            <View style={styles.icon}>
              <Icon color={Colors.black} />
            </View>
            <View style={styles.texts}>
              <Text style={styles.title}>{title}</Text>
              <Text style={styles.details}>{details}</Text>
            </View>
          </Touchable>
        )
      })}
    </BottomSheet>
  )
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    gap: Spacing.Regular16,
    paddingVertical: Spacing.Small12,
  },
  // Level with the title, however long the details are.
  icon: { justifyContent: 'center', height: textLength(typeScale.labelMedium.lineHeight) },
  texts: { flex: 1 },
  title: typeScale.labelMedium,
  details: { ...typeScale.bodySmall, color: Colors.gray3 },
})
