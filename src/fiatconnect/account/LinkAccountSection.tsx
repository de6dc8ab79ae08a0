/*
 * Presents a provider with three links and a button, in words chosen by the quote's account type.
 * Pressing a link reports the page and opens its address in the web view screen; pressing the
 * button reports the step and moves to the details screen with the same quote and flow. Both
 * events carry the properties that linkProperties makes from those two.
 */
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { FiatExchangeEvents } from 'src/analytics/Events'
import Button, { BtnSizes } from 'src/components/Button'
import Text from 'src/components/Text'
import { getTranslationStrings } from 'src/fiatconnect/account/getTranslationStrings'
import { linkProperties } from 'src/fiatconnect/chosenQuote'
import type { QuoteParams } from 'src/fiatconnect/routes'
import Trans from 'src/i18n/Trans'
import { navigate } from 'src/navigator/NavigationService'
import { Screens } from 'src/navigator/Screens'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'

/** Introduces the provider and its terms, and leads on to the account's form. */
export default function LinkAccountSection({
  quote,
  flow,
  disabled,
}: QuoteParams & { disabled?: boolean }) {
  const { t } = useTranslation()
  // Any type other than BankAccount gets the mobile-money texts.
  const { bodyTitle, description } = getTranslationStrings(quote.getFiatAccountType())
  const properties = linkProperties({ quote, flow })
  // Each entry is a test ID, the page name for analytics and the address. Because of "as const"
  // the page names keep their literal types, from which open takes the type of its first
  // parameter. The page name is also the React key, so it must not repeat.
  const links = [
    ['providerNameText', 'home', quote.getProviderWebsiteUrl()],
    ['termsAndConditionsText', 'termsAndConditions', quote.getProviderTermsAndConditionsUrl()],
    ['privacyPolicyText', 'privacyPolicy', quote.getProviderPrivacyPolicyUrl()],
  ] as const

  const open = (page: (typeof links)[number][1], uri: string) => {
    AppAnalytics.track(FiatExchangeEvents.cico_fc_link_account_provider_website, {
      ...properties,
      page,
    })
    navigate(Screens.WebViewScreen, { uri })
  }
  // The details screen reads quote and flow from its route, so both must go along. The disabled
  // prop holds back just this step; the links still respond.
  const goOn = () => {
    AppAnalytics.track(FiatExchangeEvents.cico_fc_link_account_continue, properties)
    navigate(Screens.FiatDetailsScreen, { quote, flow })
  }

  return (
    <View style={styles.section}>
      <Text accessibilityRole="header" style={styles.title}>
        {t(bodyTitle)}
      </Text>
      <Text style={styles.description} testID="descriptionText">
        <Trans i18nKey={description} values={{ providerName: quote.getProviderName() }}>
          {links.map(([testID, page, uri]) => (
            <Text
              key={page}
              role="link"
              onPress={() => open(page, uri)}
              style={styles.link}
              testID={testID}
            />
          ))}
        </Trans>
      </Text>
      <Button
        text={t('fiatConnectLinkAccountScreen.continue')}
        size={BtnSizes.MEDIUM}
        onPress={goOn}
        disabled={disabled}
        style={styles.button}
        testID="continueButton"
      />
    </View>
  )
}

const styles = StyleSheet.create({
  section: { gap: Spacing.Small12 },
  title: { ...typeScale.titleSmall, textAlign: 'center' },
  description: { ...typeScale.bodyMedium, textAlign: 'center' },
  link: { textDecorationLine: 'underline' },
  button: { alignSelf: 'center', marginTop: Spacing.Small12 },
})
