import { useTranslation } from 'react-i18next'
import { StyleSheet } from 'react-native'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { AssetsEvents } from 'src/analytics/Events'
import Text from 'src/components/Text'
import Touchable from 'src/components/Touchable'
import ArrowRightThick from 'src/icons/ArrowRightThick'
import { navigate } from 'src/navigator/NavigationService'
import { Screens } from 'src/navigator/Screens'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'
import type { getTokenAnalyticsProps } from 'src/tokens/analytics'

interface Props {
  tokenName: string
  infoUrl: string
  analyticsProps: ReturnType<typeof getTokenAnalyticsProps>
}

export default function LearnMore({ tokenName, infoUrl, analyticsProps }: Props) {
  const { t } = useTranslation()
  const handlePress = () => {
    AppAnalytics.track(AssetsEvents.tap_token_details_learn_more, analyticsProps)
    navigate(Screens.WebViewScreen, { uri: infoUrl })
  }
  return (
    <Touchable onPress={handlePress} style={styles.row} testID="TokenDetails/LearnMore">
      <Text style={styles.text}>{t('tokenDetails.learnMore', { tokenName })}</Text>
      <ArrowRightThick size={20} color={Colors.black} />
    </Touchable>
  )
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.Smallest8,
    marginHorizontal: Spacing.Thick24,
    paddingVertical: Spacing.Thick24,
    borderTopWidth: 1,
    borderTopColor: Colors.gray2,
  },
  text: { ...typeScale.labelSemiBoldSmall, flex: 1, minWidth: 0 },
})
