import type {
  NativeStackNavigationOptions,
  NativeStackScreenProps,
} from '@react-navigation/native-stack'
import { type ReactElement, useLayoutEffect } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { cancelCreateOrRestoreAccount } from 'src/account/actions'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { OnboardingEvents } from 'src/analytics/Events'
import Card from 'src/components/Card'
import ScreenLayout from 'src/components/ScreenLayout'
import Text from 'src/components/Text'
import Touchable from 'src/components/Touchable'
import CloudCheck from 'src/icons/CloudCheck'
import Lock from 'src/icons/Lock'
import { KeylessBackupFlow, KeylessBackupOrigin } from 'src/keylessBackup/types'
import { nuxNavigationOptions } from 'src/navigator/headers/presets'
import { navigate, navigateClearingStack } from 'src/navigator/NavigationService'
import { Screens } from 'src/navigator/Screens'
import type { StackParamList } from 'src/navigator/types'
import TopBarTextButtonOnboarding from 'src/onboarding/TopBarTextButtonOnboarding'
import { useDispatch } from 'src/store/hooks'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { Shadow, Spacing } from 'src/styles/styles'

/** How the user wants to restore their wallet. */
export default function ImportSelect({
  navigation,
}: NativeStackScreenProps<StackParamList, Screens.ImportSelect>) {
  const { t } = useTranslation()
  const dispatch = useDispatch()

  useLayoutEffect(() => {
    const cancel = () => {
      dispatch(cancelCreateOrRestoreAccount())
      AppAnalytics.track(OnboardingEvents.restore_account_cancel)
      navigateClearingStack(Screens.Welcome)
    }
    navigation.setOptions({
      headerLeft: () => <TopBarTextButtonOnboarding title={t('cancel')} onPress={cancel} />,
    })
  }, [navigation, t, dispatch])

  return (
    <ScreenLayout isUnderHeader contentStyle={styles.content}>
      <Text style={styles.title} accessibilityRole="header">
        {t('importSelect.title')}
      </Text>
      <Text style={styles.text}>{t('importSelect.description')}</Text>
      <ActionCard
        title={t('importSelect.emailAndPhone.title')}
        description={t('importSelect.emailAndPhone.description')}
        icon={<CloudCheck />}
        onPress={() =>
          navigate(Screens.SignInWithEmail, {
            keylessBackupFlow: KeylessBackupFlow.Restore,
            origin: KeylessBackupOrigin.Onboarding,
          })
        }
        testID="ImportSelect/CloudBackup"
      />
      <ActionCard
        title={t('importSelect.recoveryPhrase.title')}
        description={t('importSelect.recoveryPhrase.description')}
        icon={<Lock />}
        onPress={() => navigate(Screens.ImportWallet, { clean: true })}
        testID="ImportSelect/Mnemonic"
      />
    </ScreenLayout>
  )
}

ImportSelect.navigationOptions = {
  ...nuxNavigationOptions,
  gestureEnabled: false,
} satisfies NativeStackNavigationOptions

interface CardProps {
  title: string
  description: string
  icon: ReactElement
  onPress: () => void
  testID: string
}

function ActionCard({ title, description, icon, onPress, testID }: CardProps) {
  return (
    <Card rounded shadow={Shadow.SoftLight} style={styles.card}>
      <Touchable onPress={onPress} borderRadius={8} style={styles.cardContent} testID={testID}>
        <View style={styles.cardTop}>
          {icon}
          <Text style={styles.cardTitle}>{title}</Text>
        </View>
        <Text style={styles.cardText}>{description}</Text>
      </Touchable>
    </Card>
  )
}

const styles = StyleSheet.create({
  content: { padding: Spacing.Thick24 },
  title: { ...typeScale.titleSmall, textAlign: 'center' },
  text: {
    ...typeScale.bodyMedium,
    textAlign: 'center',
    marginTop: Spacing.Smallest8,
    marginBottom: Spacing.Thick24,
  },
  card: { padding: 0, marginBottom: Spacing.Regular16 },
  cardContent: { padding: Spacing.Regular16 },
  cardTop: { flexDirection: 'row', alignItems: 'center', gap: Spacing.Smallest8 },
  cardTitle: { ...typeScale.labelSemiBoldMedium, color: Colors.accent, flex: 1 },
  cardText: { ...typeScale.bodySmall, marginTop: Spacing.Smallest8 },
})
