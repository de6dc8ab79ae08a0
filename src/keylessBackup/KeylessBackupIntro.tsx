import type { NativeStackScreenProps } from '@react-navigation/native-stack'
import type { ReactNode } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { KeylessBackupEvents } from 'src/analytics/Events'
import Button, { BtnSizes } from 'src/components/Button'
import Card from 'src/components/Card'
import ScreenLayout from 'src/components/ScreenLayout'
import Text from 'src/components/Text'
import TextButton from 'src/components/TextButton'
import Trans from 'src/i18n/Trans'
import EnvelopeIcon from 'src/icons/EnvelopeIcon'
import SvgVectorsmartphone from 'src/icons/SvgVectorsmartphone'
import { common } from 'src/keylessBackup/styles'
import { KeylessBackupFlow, KeylessBackupOrigin } from 'src/keylessBackup/types'
import BackButton from 'src/navigator/headers/BackButton'
import CancelButton from 'src/navigator/headers/CancelButton'
import { emptyHeader } from 'src/navigator/headers/presets'
import { navigate } from 'src/navigator/NavigationService'
import { Screens } from 'src/navigator/Screens'
import type { StackParamList } from 'src/navigator/types'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'

type Props = NativeStackScreenProps<StackParamList, Screens.KeylessBackupIntro>

/** Names the two things that the user will need, now and when they restore. */
export default function KeylessBackupIntro({ route }: Props) {
  const { keylessBackupFlow } = route.params
  const isSetup = keylessBackupFlow === KeylessBackupFlow.Setup
  const { t } = useTranslation()

  const goOn = () => {
    const road = { keylessBackupFlow, origin: KeylessBackupOrigin.Settings }
    AppAnalytics.track(KeylessBackupEvents.cab_intro_continue, road)
    navigate(Screens.SignInWithEmail, road)
  }
  const takePhraseInstead = () => {
    AppAnalytics.track(KeylessBackupEvents.cab_setup_recovery_phrase)
    navigate(Screens.BackupIntroduction)
  }

  return (
    <ScreenLayout
      pinsFooter
      contentStyle={common.content}
      footer={
        <Button
          text={t(isSetup ? 'continue' : 'next')}
          size={BtnSizes.FULL}
          onPress={goOn}
          testID="keylessBackupIntro/Continue"
        />
      }
    >
      {isSetup && (
        <Text style={common.title} accessibilityRole="header">
          {t('keylessBackupIntro.setup.title')}
        </Text>
      )}
      <Text style={[common.text, !isSetup && typeScale.labelSmall]}>
        {t(`keylessBackupIntro.${keylessBackupFlow}.description`)}
      </Text>
      <Card rounded shadow={null} style={styles.card}>
        <Factor icon={<EnvelopeIcon />} name={t('keylessBackupIntro.emailAddress')} />
        <Factor icon={<SvgVectorsmartphone />} name={t('keylessBackupIntro.phoneNumber')} />
        <Text style={styles.reminder}>
          <Trans i18nKey={`keylessBackupIntro.${keylessBackupFlow}.reminder`}>
            <Text style={typeScale.labelSemiBoldSmall} />
          </Trans>
        </Text>
      </Card>
      {isSetup && (
        <TextButton
          onPress={takePhraseInstead}
          containerStyle={common.textButton}
          style={styles.instead}
          testID="keylessBackupIntro/RecoveryPhrase"
        >
          {t('keylessBackupIntro.setup.useRecoveryPhrase')}
        </TextButton>
      )}
    </ScreenLayout>
  )
}

KeylessBackupIntro.navigationOptions = ({ route }: Pick<Props, 'route'>) => ({
  ...emptyHeader,
  headerLeft: () =>
    route.params.keylessBackupFlow === KeylessBackupFlow.Setup ? <BackButton /> : <CancelButton />,
})

function Factor({ icon, name }: { icon: ReactNode; name: string }) {
  return (
    <View style={styles.factor}>
      <View style={styles.icon}>{icon}</View>
      <Text style={styles.name}>{name}</Text>
    </View>
  )
}

const styles = StyleSheet.create({
  card: { backgroundColor: Colors.gray1, padding: Spacing.Thick24, gap: Spacing.Regular16 },
  factor: { flexDirection: 'row', alignItems: 'center', gap: Spacing.Small12 },
  icon: { width: 18, alignItems: 'center' },
  name: { ...typeScale.labelMedium, flex: 1 },
  reminder: {
    ...typeScale.bodySmall,
    borderTopWidth: 1,
    borderColor: Colors.gray2,
    paddingTop: Spacing.Regular16,
  },
  instead: { textAlign: 'center' },
})
