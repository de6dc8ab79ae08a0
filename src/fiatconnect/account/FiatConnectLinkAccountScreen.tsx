/*
 * Shows the step that introduces a provider before an account is linked, by handing the route's
 * params on to LinkAccountSection. The header is built from the same params outside the component:
 * the quote's account type picks the title, and the back button reports its event with properties
 * taken from the params.
 */
import type { NativeStackScreenProps } from '@react-navigation/native-stack'
import { StyleSheet } from 'react-native'
import { FiatExchangeEvents } from 'src/analytics/Events'
import ScreenLayout from 'src/components/ScreenLayout'
import { getTranslationStrings } from 'src/fiatconnect/account/getTranslationStrings'
import LinkAccountSection from 'src/fiatconnect/account/LinkAccountSection'
import { linkProperties } from 'src/fiatconnect/chosenQuote'
import { translator } from 'src/i18n/translator'
import BackButton from 'src/navigator/headers/BackButton'
import HeaderTitleWithSubtitle from 'src/navigator/headers/HeaderTitleWithSubtitle'
import { emptyHeader } from 'src/navigator/headers/presets'
import type { Screens } from 'src/navigator/Screens'
import type { StackParamList } from 'src/navigator/types'
import { Spacing } from 'src/styles/styles'

type Props = NativeStackScreenProps<StackParamList, Screens.FiatConnectLinkAccount>

export default function FiatConnectLinkAccountScreen({ route }: Props) {
  return (
    <ScreenLayout contentStyle={styles.content}>
      <LinkAccountSection {...route.params} />
    </ScreenLayout>
  )
}

FiatConnectLinkAccountScreen.navigationOptions = ({ route: { params } }: Props) => {
  const { header } = getTranslationStrings(params.quote.getFiatAccountType())
  return {
    ...emptyHeader,
    // The options function is not a component and can't call useTranslation, so translator
    // supplies the text, at the moment the title is rendered.
    headerTitle: () => <HeaderTitleWithSubtitle title={translator.t(header)} />,
    headerLeft: () => (
      <BackButton
        eventName={FiatExchangeEvents.cico_fc_link_account_back}
        eventProperties={linkProperties(params)}
      />
    ),
  }
}

const styles = StyleSheet.create({
  content: { justifyContent: 'center', padding: Spacing.Thick24 },
})
