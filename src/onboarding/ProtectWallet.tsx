import type { NativeStackScreenProps } from '@react-navigation/native-stack'
import { useEffect, useLayoutEffect } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { recoveryPhraseInOnboardingStarted } from 'src/account/actions'
import { recoveryPhraseInOnboardingStatusSelector } from 'src/account/selectors'
import { RecoveryPhraseInOnboardingStatus } from 'src/account/types'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { OnboardingEvents } from 'src/analytics/Events'
import Card from 'src/components/Card'
import LoadingSpinner from 'src/components/LoadingSpinner'
import ScreenLayout from 'src/components/ScreenLayout'
import Text from 'src/components/Text'
import Touchable from 'src/components/Touchable'
import ForwardChevron from 'src/icons/ForwardChevron'
import GuideKeyIcon from 'src/images/GuideKeyIcon'
import { nuxNavigationOptionsOnboarding } from 'src/navigator/headers/presets'
import { navigate } from 'src/navigator/NavigationService'
import { Screens } from 'src/navigator/Screens'
import type { StackParamList } from 'src/navigator/types'
import OnboardingHeaderTitle from 'src/onboarding/OnboardingHeaderTitle'
import { ensurePincode } from 'src/pincode/authentication'
import { useDispatch, useSelector } from 'src/store/hooks'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'
import { ensureError } from 'src/utils/ensureError'
import { Logger } from 'src/utils/Logger'
import { walletAddressSelector } from 'src/web3/selectors'

/** Leads a new user to their recovery phrase. */
export default function ProtectWallet({
  navigation,
}: NativeStackScreenProps<StackParamList, Screens.ProtectWallet>) {
  const { t } = useTranslation()
  const dispatch = useDispatch()
  const address = useSelector(walletAddressSelector)
  const status = useSelector(recoveryPhraseInOnboardingStatusSelector)

  useEffect(() => {
    // From now on the app opens here until the phrase has been seen.
    if (status === RecoveryPhraseInOnboardingStatus.NotStarted) {
      dispatch(recoveryPhraseInOnboardingStarted())
    }
  }, [status, dispatch])
  useLayoutEffect(() => {
    navigation.setOptions({
      headerTitle: () => (
        <OnboardingHeaderTitle title={t('protectWallet.title')} step={Screens.ProtectWallet} />
      ),
      headerLeft: () => <View />,
    })
  }, [navigation, t])

  const showRecoveryPhrase = async () => {
    AppAnalytics.track(OnboardingEvents.protect_wallet_use_recovery)
    try {
      if (await ensurePincode()) navigate(Screens.OnboardingRecoveryPhrase)
    } catch (error) {
      Logger.error('ProtectWallet', 'PIN ensure error', ensureError(error))
    }
  }

  if (!address) {
    return (
      <View style={styles.loading} testID="loadingTransferStatus">
        <LoadingSpinner width={64} />
      </View>
    )
  }
  return (
    <ScreenLayout
      isUnderHeader
      contentStyle={styles.content}
      footer={
        <OnboardingCard
          title={t('protectWallet.recoveryPhrase.title')}
          subtitle={t('protectWallet.recoveryPhrase.subtitle')}
          onPress={showRecoveryPhrase}
          testID="recoveryPhraseCard"
        />
      }
    >
      <GuideKeyIcon />
      <Text style={styles.title} accessibilityRole="header">
        {t('protectWallet.subtitle')}
      </Text>
      <Text style={styles.text}>{t('protectWallet.body')}</Text>
    </ScreenLayout>
  )
}

ProtectWallet.navigationOptions = nuxNavigationOptionsOnboarding

interface CardProps {
  title: string
  subtitle: string
  onPress: () => void
  testID: string
}

function OnboardingCard({ title, subtitle, onPress, testID }: CardProps) {
  return (
    <Card rounded style={styles.card} testID="OnboardingCard">
      <Touchable onPress={onPress} borderRadius={8} style={styles.cardContent} testID={testID}>
        <View style={styles.cardTexts}>
          <Text style={styles.cardTitle}>{title}</Text>
          <Text style={styles.cardSubtitle}>{subtitle}</Text>
        </View>
        <ForwardChevron />
      </Touchable>
    </Card>
  )
}

const styles = StyleSheet.create({
  loading: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: Colors.white,
  },
  content: { alignItems: 'center', justifyContent: 'center', padding: Spacing.Thick24 },
  title: { ...typeScale.titleSmall, textAlign: 'center', marginTop: Spacing.Thick24 },
  text: { ...typeScale.bodyMedium, textAlign: 'center', marginTop: Spacing.Smallest8 },
  card: { padding: 0 },
  cardContent: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.Regular16,
    padding: Spacing.Regular16,
  },
  cardTexts: { flex: 1, gap: Spacing.Tiny4 },
  cardTitle: typeScale.labelSemiBoldMedium,
  cardSubtitle: { ...typeScale.bodySmall, color: Colors.gray4 },
})
