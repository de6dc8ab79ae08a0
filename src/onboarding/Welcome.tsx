/*
 * Offers the choice between a new and an existing wallet, records it in the store and opens what
 * follows. Both buttons lead to one shared function, which settles the terms before it opens the
 * first step. An experiment decides whether the terms are accepted by a checkbox on this screen or
 * on a screen of their own. Creating a wallet may first wait for an update of the Statsig user,
 * while restoring goes on at once.
 */
import { useNavigation } from '@react-navigation/native'
import { useState } from 'react'
import { useTranslation } from 'react-i18next'
import { Image, StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { acceptTerms, chooseCreateAccount, chooseRestoreAccount } from 'src/account/actions'
import { recoveringFromStoreWipeSelector, startOnboardingTimeSelector } from 'src/account/selectors'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { OnboardingEvents } from 'src/analytics/Events'
import Button, { BtnSizes, BtnTypes } from 'src/components/Button'
import ScreenLayout from 'src/components/ScreenLayout'
import Text from 'src/components/Text'
import TextLink from 'src/components/TextLink'
import Touchable from 'src/components/Touchable'
import { FETCH_TIMEOUT_DURATION } from 'src/config'
import LanguageButton from 'src/i18n/LanguageButton'
import Trans from 'src/i18n/Trans'
import CheckBox from 'src/icons/CheckBox'
import { welcomeBackground } from 'src/images/Images'
import WelcomeLogo from 'src/images/WelcomeLogo'
import { nuxNavigationOptions } from 'src/navigator/headers/presets'
import { navigate } from 'src/navigator/NavigationService'
import { Screens } from 'src/navigator/Screens'
import { firstOnboardingScreen } from 'src/onboarding/steps'
import { patchUpdateStatsigUser } from 'src/statsig'
import { DynamicConfigs, ExperimentConfigs } from 'src/statsig/constants'
import { useDynamicConfigParams, useExperimentParams } from 'src/statsig/hooks'
import { StatsigDynamicConfigs, StatsigExperiments } from 'src/statsig/types'
import { useDispatch, useSelector } from 'src/store/hooks'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { iconHitslop, Spacing } from 'src/styles/styles'
import { waitAtMost } from 'src/utils/waiting'

/** Where a user without a wallet starts. */
export default function Welcome() {
  const { t } = useTranslation()
  const { bottom: bottomInset } = useSafeAreaInsets()
  const dispatch = useDispatch()
  const navigation = useNavigation()
  const acceptedTerms = useSelector((state) => state.account.acceptedTerms)
  const startOnboardingTime = useSelector(startOnboardingTimeSelector)
  const recoveringFromStoreWipe = useSelector(recoveringFromStoreWipeSelector)
  const { variant } = useExperimentParams(
    ExperimentConfigs[StatsigExperiments.ONBOARDING_TERMS_AND_CONDITIONS]
  )
  const { links } = useDynamicConfigParams(DynamicConfigs[StatsigDynamicConfigs.APP_CONFIG])
  const acceptsHere = variant === 'checkbox'
  // The store gives only the starting value, so whoever accepted earlier finds the box ticked.
  // Unticking it later blocks the buttons but takes nothing back in the store.
  const [isChecked, setIsChecked] = useState(acceptedTerms)
  // True only while creating waits for Statsig. It blocks both buttons, so a second tap can't
  // start another run or a restore in the meantime.
  const [isStarting, setIsStarting] = useState(false)

  const goOn = () => {
    // Without the checkbox, the terms screen comes in between, and the first step isn't opened
    // from here.
    if (!acceptedTerms && !acceptsHere) {
      navigate(Screens.RegulatoryTerms)
      return
    }
    // Reached without accepted terms only in the checkbox variant, where the buttons stay disabled
    // until the box is ticked. A press therefore counts as acceptance.
    if (!acceptedTerms) {
      AppAnalytics.track(OnboardingEvents.terms_and_conditions_accepted)
      dispatch(acceptTerms())
    }
    navigate(firstOnboardingScreen({ recoveringFromStoreWipe }))
  }

  const createWallet = async () => {
    AppAnalytics.track(OnboardingEvents.create_account_start)
    // Taken before the wait, so that Statsig and the store get the same moment however long the
    // update takes.
    const now = Date.now()
    // A start time that is already in the store means no update and no wait.
    if (startOnboardingTime === undefined) {
      setIsStarting(true)
      await waitAtMost(
        FETCH_TIMEOUT_DURATION,
        patchUpdateStatsigUser({ custom: { startOnboardingTime: now } })
      )
      // Comes before the focus check, so that the buttons work again if the user returns to this
      // screen after the early exit.
      setIsStarting(false)
      // The keychain may have turned out to hold a wallet: then its recovery shows by now.
      if (!navigation.isFocused()) return
    }
    // The choice has to be in the store before moving on, since the order of the later steps is
    // read from there.
    dispatch(chooseCreateAccount(now))
    goOn()
  }

  const restoreWallet = () => {
    AppAnalytics.track(OnboardingEvents.restore_account_start)
    dispatch(chooseRestoreAccount())
    goOn()
  }

  // The tick matters only where the checkbox shows. In the other variant both buttons work at
  // once, because the terms follow on the next screen.
  const isDisabled = (acceptsHere && !isChecked) || isStarting
  return (
    <View style={styles.screen}>
      <Image source={welcomeBackground} style={styles.background} resizeMode="cover" alt="" />
      <ScreenLayout
        isUnderHeader
        style={styles.transparent}
        contentStyle={styles.content}
        footerStyle={{ paddingBottom: Math.max(0, 40 - bottomInset) }}
        footer={
          <>
            {acceptsHere && (
              <View style={styles.terms}>
                <Touchable
                  onPress={() => setIsChecked(!isChecked)}
                  hitSlop={iconHitslop}
                  accessibilityRole="checkbox"
                  accessibilityState={{ checked: isChecked }}
                  accessibilityLabel={t('welcome.agreeToTerms').replace(/<\/?\d>/g, '')}
                  testID="TermsCheckbox"
                >
                  <CheckBox checked={isChecked} testID="TermsCheckbox" />
                </Touchable>
                <Text style={styles.termsText}>
                  <Trans i18nKey="welcome.agreeToTerms">
                    <TextLink url={links.tos} />
                  </Trans>
                </Text>
              </View>
            )}
            <Button
              text={t('welcome.createNewWallet')}
              size={BtnSizes.FULL}
              onPress={createWallet}
              disabled={isDisabled}
              showLoading={isStarting}
              testID="CreateAccountButton"
            />
            <Button
              text={t('welcome.hasWalletV1_88')}
              size={BtnSizes.FULL}
              type={BtnTypes.SECONDARY}
              onPress={restoreWallet}
              disabled={isDisabled}
              testID="RestoreAccountButton"
            />
          </>
        }
      >
        <View accessible accessibilityRole="header" accessibilityLabel={t('welcome.header')}>
          <WelcomeLogo />
        </View>
      </ScreenLayout>
    </View>
  )
}

// The language button is set after the spread, so it wins over a headerRight in the preset.
Welcome.navigationOptions = { ...nuxNavigationOptions, headerRight: () => <LanguageButton /> }

/**
 * The image fills the screen behind the layout, which must stay transparent for it to be seen.
 */
const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: Colors.white },
  background: { ...StyleSheet.absoluteFill, width: '100%', height: '100%' },
  transparent: { backgroundColor: 'transparent' },
  content: { alignItems: 'center', justifyContent: 'center', padding: Spacing.Thick24 },
  terms: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.Small12,
    marginBottom: Spacing.Smallest8,
  },
  termsText: { ...typeScale.bodySmall, flex: 1 },
})
