import type { NativeStackNavigationOptions } from '@react-navigation/native-stack'
import type { ReactNode } from 'react'
import { useTranslation } from 'react-i18next'
import { Platform, StyleSheet, View } from 'react-native'
import { acceptTerms } from 'src/account/actions'
import { recoveringFromStoreWipeSelector } from 'src/account/selectors'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { OnboardingEvents } from 'src/analytics/Events'
import Button, { BtnSizes } from 'src/components/Button'
import DevSkipButton from 'src/components/connected/DevSkipButton'
import ScreenLayout from 'src/components/ScreenLayout'
import Text from 'src/components/Text'
import TextLink from 'src/components/TextLink'
import Trans from 'src/i18n/Trans'
import Logo from 'src/images/Logo'
import { nuxNavigationOptions } from 'src/navigator/headers/presets'
import { navigate } from 'src/navigator/NavigationService'
import { Screens } from 'src/navigator/Screens'
import { firstOnboardingScreen } from 'src/onboarding/steps'
import { DynamicConfigs, ExperimentConfigs } from 'src/statsig/constants'
import { useDynamicConfigParams, useExperimentParams, useFeatureGate } from 'src/statsig/hooks'
import { StatsigDynamicConfigs, StatsigExperiments, StatsigFeatureGates } from 'src/statsig/types'
import { useDispatch, useSelector } from 'src/store/hooks'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'

type Links = { tos: string; privacy: string }

export default function RegulatoryTerms() {
  const { t } = useTranslation()
  const dispatch = useDispatch()
  const recoveringFromStoreWipe = useSelector(recoveringFromStoreWipeSelector)
  const { variant } = useExperimentParams(
    ExperimentConfigs[StatsigExperiments.ONBOARDING_TERMS_AND_CONDITIONS]
  )
  const { links } = useDynamicConfigParams(DynamicConfigs[StatsigDynamicConfigs.APP_CONFIG])

  const accept = () => {
    AppAnalytics.track(OnboardingEvents.terms_and_conditions_accepted)
    dispatch(acceptTerms())
    navigate(firstOnboardingScreen({ recoveringFromStoreWipe }))
  }

  return (
    <ScreenLayout
      isUnderHeader
      pinsFooter
      contentStyle={styles.content}
      footer={
        <Button
          text={t('accept')}
          size={BtnSizes.FULL}
          onPress={accept}
          testID="AcceptTermsButton"
        />
      }
    >
      <DevSkipButton nextScreen={Screens.PincodeSet} />
      {variant === 'colloquial_terms' ? <ColloquialTerms links={links} /> : <Terms links={links} />}
    </ScreenLayout>
  )
}

RegulatoryTerms.navigationOptions = {
  ...nuxNavigationOptions,
  ...(Platform.OS === 'ios' && { animation: 'slide_from_bottom' }),
} satisfies NativeStackNavigationOptions

function Terms({ links }: { links: Links }) {
  const { t } = useTranslation()
  const hasPoints = useFeatureGate(StatsigFeatureGates.SHOW_POINTS)
  return (
    <>
      <Logo color={Colors.black} />
      <Title>{t('terms.title')}</Title>
      <Text style={styles.text}>
        <Trans i18nKey="terms.info">
          <TextLink url={links.tos} />
        </Trans>
      </Text>
      <Heading>{t('terms.heading1')}</Heading>
      <Text style={styles.text}>
        <Trans i18nKey="terms.privacy">
          <TextLink url={links.privacy} />
        </Trans>
      </Text>
      <Heading>{t('terms.heading2')}</Heading>
      <Text style={styles.text}>
        {hasPoints ? t('terms.goldDisclaimerWithPoints') : t('terms.goldDisclaimer')}
      </Text>
    </>
  )
}

function ColloquialTerms({ links }: { links: Links }) {
  const { t } = useTranslation()
  return (
    <>
      <Title>{t('termsColloquial.title')}</Title>
      <Heading>{t('termsColloquial.privacyHeading')}</Heading>
      <Item>
        <Trans i18nKey="termsColloquial.privacy1">
          <TextLink url={links.privacy} />
        </Trans>
      </Item>
      <Item>{t('termsColloquial.privacy2')}</Item>
      <Item>{t('termsColloquial.privacy3')}</Item>
      <Heading>{t('termsColloquial.walletHeading')}</Heading>
      <Item>{t('termsColloquial.wallet1')}</Item>
      <Item>{t('termsColloquial.wallet2')}</Item>
      <Text style={[styles.text, styles.fullTerms]}>
        <Trans i18nKey="termsColloquial.fullTerms">
          <TextLink url={links.tos} />
        </Trans>
      </Text>
    </>
  )
}

const Title = ({ children }: { children: string }) => (
  <Text style={styles.title} accessibilityRole="header">
    {children}
  </Text>
)

const Heading = ({ children }: { children: string }) => (
  <Text style={styles.heading} accessibilityRole="header" aria-level={2}>
    {children}
  </Text>
)

const Item = ({ children }: { children: ReactNode }) => (
  <View style={styles.item}>
    <Text style={styles.text}>•</Text>
    <Text style={[styles.text, styles.itemText]}>{children}</Text>
  </View>
)

const styles = StyleSheet.create({
  content: { paddingHorizontal: Spacing.Thick24, paddingTop: Spacing.Smallest8 },
  title: {
    ...typeScale.titleMedium,
    color: Colors.black,
    marginTop: Spacing.Regular16,
    marginBottom: Spacing.Regular16,
  },
  heading: {
    ...typeScale.labelSemiBoldMedium,
    color: Colors.black,
    marginTop: Spacing.Thick24,
    marginBottom: Spacing.Smallest8,
  },
  text: { ...typeScale.bodySmall, color: Colors.black },
  item: { flexDirection: 'row', gap: Spacing.Smallest8, marginBottom: Spacing.Smallest8 },
  itemText: { flex: 1 },
  fullTerms: { marginTop: Spacing.Thick24 },
})
