/*
 * Collects the details of an account and submits them for the quote in the route's params. What
 * has been typed is kept as one map of raw texts; each render runs it through checkFields, which
 * yields the values to show and their validity, and each edit goes back through changeField.
 * Submitting builds the record from the same map and dispatches it, while the status in the store
 * decides whether the form, a spinner or a checkmark is on screen. The header is made separately,
 * in navigationOptions, and fits its title between the two buttons.
 */
import type { NativeStackScreenProps } from '@react-navigation/native-stack'
import { Image } from 'expo-image'
import { useState } from 'react'
import { useTranslation } from 'react-i18next'
import { Platform, StyleSheet, useWindowDimensions, View } from 'react-native'
import { defaultCountryCodeSelector } from 'src/account/selectors'
import { FiatExchangeEvents } from 'src/analytics/Events'
import type { EventProps } from 'src/analytics/Properties'
import Button, { BtnSizes } from 'src/components/Button'
import ScreenLayout from 'src/components/ScreenLayout'
import Text from 'src/components/Text'
import FiatAccountFormField from 'src/fiatconnect/account/FiatAccountFormField'
import { buildAccountData, changeField, checkFields } from 'src/fiatconnect/account/form'
import { getSchema } from 'src/fiatconnect/account/schemas'
import type { FieldValues } from 'src/fiatconnect/account/types'
import { linkProperties } from 'src/fiatconnect/chosenQuote'
import {
  schemaCountryOverridesSelector,
  sendingFiatAccountStatusSelector,
} from 'src/fiatconnect/selectors'
import { submitFiatAccount } from 'src/fiatconnect/slice'
import { type ChosenQuote, SendingFiatAccountStatus } from 'src/fiatconnect/types'
import Waiting from 'src/fiatconnect/Waiting'
import Checkmark from 'src/icons/Checkmark'
import BackButton from 'src/navigator/headers/BackButton'
import CancelButton from 'src/navigator/headers/CancelButton'
import { emptyHeader } from 'src/navigator/headers/presets'
import { styles as headerStyles } from 'src/navigator/headers/styles'
import { navigateHome } from 'src/navigator/NavigationService'
import type { Screens } from 'src/navigator/Screens'
import type { StackParamList } from 'src/navigator/types'
import { userLocationDataSelector } from 'src/networkInfo/selectors'
import { useDispatch, useSelector } from 'src/store/hooks'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'

type Props = NativeStackScreenProps<StackParamList, Screens.FiatDetailsScreen>

/** The form for the bank or mobile-money account that is to be linked at a provider. */
export default function FiatDetailsScreen({ route }: Props) {
  const { flow, quote } = route.params
  const { t } = useTranslation()
  const dispatch = useDispatch()
  const status = useSelector(sendingFiatAccountStatusSelector)
  // Without a country getSchema throws during the first render, so it has to be known before this
  // screen opens.
  const country = useSelector(userLocationDataSelector).countryCodeAlpha2
  const ownCountryCode = useSelector(defaultCountryCodeSelector)
  const schemaCountryOverrides = useSelector(schemaCountryOverridesSelector)
  // The rules don't change under the user's hands.
  const [schema] = useState(() =>
    getSchema({
      fiatAccountSchema: quote.getFiatAccountSchema(),
      country,
      ownCountryCode,
      schemaCountryOverrides,
    })
  )
  // Holds the texts by field name and starts empty; a missing name counts as an empty text. Edits
  // use the updater form of setTyped, so each starts from the latest map and two quick ones don't
  // undo each other.
  const [typed, setTyped] = useState<FieldValues>({})
  // Hidden fields are in this list too, and the submit button asks for every one to be valid. In a
  // PIX form the key is at first hidden, empty and invalid, until its type is chosen and it is
  // filled in.
  const fields = checkFields(schema, typed)

  const submit = () =>
    dispatch(submitFiatAccount({ flow, quote, fiatAccountData: buildAccountData(schema, typed) }))

  // The early returns come after the hooks, so the typed texts outlive the spinner: should the
  // status go back to one that shows the form, it is still filled in. The fields are mounted anew,
  // though, so their errors are quiet again at first.
  if (status === SendingFiatAccountStatus.Sending) return <Waiting testID="spinner" />
  if (status === SendingFiatAccountStatus.KycApproved) {
    return (
      <View style={styles.approved} testID="checkmark">
        <Checkmark />
      </View>
    )
  }
  return (
    <ScreenLayout
      contentStyle={styles.form}
      footer={
        <Button
          text={t('fiatDetailsScreen.submitAndContinue')}
          size={BtnSizes.FULL}
          onPress={submit}
          disabled={!fields.every(({ isValid }) => isValid)}
          testID="submitButton"
        />
      }
    >
      {fields
        .filter(({ isShown }) => isShown)
        .map(({ field, value, errorMessage }) => (
          <FiatAccountFormField
            key={field.name}
            field={field}
            value={value}
            errorMessage={errorMessage}
            allowedValues={quote.getFiatAccountSchemaAllowedValues(field.name)}
            onChange={(text) => setTyped((latest) => changeField(schema, latest, field.name, text))}
          />
        ))}
    </ScreenLayout>
  )
}

/** In points, of the buttons in headers. */
const LETTER_WIDTH = 9
const ICON_WIDTH = 16

/** Whether a cross has to stand for "Cancel", which would leave the title no room. */
const useIsNarrow = () => useWindowDimensions().width < 360

function Title({ quote }: { quote: ChosenQuote }) {
  const { t } = useTranslation()
  const isNarrow = useIsNarrow()
  // Clear of "Cancel" on one side, and as far from the other.
  const side = Spacing.Thick24 + (isNarrow ? ICON_WIDTH : LETTER_WIDTH * t('cancel').length)
  const { width } = useWindowDimensions()
  // The side is taken off twice to keep both ends equally clear. With a six-letter word for cancel
  // and a Thick24 of 24, a side is 24 + 54 = 78, which leaves 204 of 360 points; at 320 the icon
  // makes it 40 and leaves 240.
  const room = { maxWidth: width - 2 * side }
  // Browsers don't shrink a line to its room, but their header is high enough for another.
  const isTight = Platform.OS === 'web' && isNarrow
  // Spread before the title's own numberOfLines, which must come later to allow two lines. Font
  // scaling is off, so the system's text size doesn't upset the widths reckoned above.
  const line = { numberOfLines: 1, allowFontScaling: false, adjustsFontSizeToFit: true }
  return (
    <View style={headerStyles.header}>
      <Text
        style={[
          headerStyles.headerTitle,
          headerStyles.screenHeader,
          isTight && styles.tightTitle,
          room,
        ]}
        {...line}
        numberOfLines={isTight ? 2 : 1}
      >
        {t(`fiatDetailsScreen.header${quote.getFiatAccountType()}`)}
      </Text>
      <View style={[styles.provider, room]}>
        <Image
          source={quote.getProviderIcon()}
          contentFit="contain"
          accessibilityLabel=""
          style={styles.icon}
          testID="headerProviderIcon"
        />
        <Text style={[headerStyles.headerSubTitle, styles.subtitle]} {...line}>
          {t('fiatDetailsScreen.headerSubTitle', { provider: quote.getProviderName() })}
        </Text>
      </View>
    </View>
  )
}

/**
 * A component of its own, because useIsNarrow is a hook and has to run while something renders. It
 * also lets the button switch between word and icon when the window's width changes.
 */
const Cancel = (event: EventProps) => (
  <CancelButton {...event} buttonType={useIsNarrow() ? 'icon' : 'text'} onCancel={navigateHome} />
)

FiatDetailsScreen.navigationOptions = ({ route }: Props) => {
  // Both header buttons report the same properties, so these are worked out once.
  const eventProperties = linkProperties(route.params)
  return {
    ...emptyHeader,
    headerTitle: () => <Title quote={route.params.quote} />,
    headerLeft: () => (
      <BackButton
        eventName={FiatExchangeEvents.cico_fiat_details_back}
        eventProperties={eventProperties}
        testID="backButton"
      />
    ),
    headerRight: () => (
      <Cancel
        eventName={FiatExchangeEvents.cico_fiat_details_cancel}
        eventProperties={eventProperties}
      />
    ),
  }
}

const styles = StyleSheet.create({
  form: { gap: Spacing.Regular16, paddingHorizontal: Spacing.Thick24, paddingTop: Spacing.Thick24 },
  approved: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: Colors.white,
  },
  tightTitle: { ...typeScale.labelSemiBoldSmall, lineHeight: 18 },
  provider: { flexDirection: 'row', alignItems: 'center', gap: Spacing.Tiny4 },
  subtitle: { ...typeScale.bodyXSmall, flexShrink: 1 },
  icon: { width: 12, height: 12 },
})
