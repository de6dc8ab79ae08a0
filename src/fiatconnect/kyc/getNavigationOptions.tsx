import { FiatExchangeEvents } from 'src/analytics/Events'
import type { ChosenQuote, FiatConnectKycStatus } from 'src/fiatconnect/types'
import { translator } from 'src/i18n/translator'
import CancelButton from 'src/navigator/headers/CancelButton'
import { emptyHeader } from 'src/navigator/headers/presets'
import TopBarTextButton from 'src/navigator/headers/TopBarTextButton'
import { navigate, navigateHome } from 'src/navigator/NavigationService'
import { Screens } from 'src/navigator/Screens'
import { Colors } from 'src/styles/colors'

const contactSupport = () =>
  navigate(Screens.SupportContact, {
    prefilledText: translator.t('fiatConnectKycStatusScreen.contactSupportPrefill'),
  })

/** The header of the screens that tell that the user's identity isn't approved. */
export function getNavigationOptions({
  fiatConnectKycStatus,
  quote,
}: {
  fiatConnectKycStatus: FiatConnectKycStatus
  quote: ChosenQuote
}) {
  const properties = { provider: quote.getProviderId(), flow: quote.flow, fiatConnectKycStatus }
  return {
    ...emptyHeader,
    headerLeft: () => (
      <CancelButton
        buttonType="icon"
        onCancel={navigateHome}
        eventName={FiatExchangeEvents.cico_fc_kyc_status_back}
        eventProperties={properties}
      />
    ),
    headerRight: () => (
      <TopBarTextButton
        title={translator.t('fiatConnectKycStatusScreen.contactSupport')}
        titleStyle={{ color: Colors.gray4 }}
        onPress={contactSupport}
        eventName={FiatExchangeEvents.cico_fc_kyc_status_contact_support}
        eventProperties={properties}
        testID="contactSupport"
      />
    ),
  }
}
