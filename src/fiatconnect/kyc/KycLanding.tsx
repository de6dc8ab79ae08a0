import type { NativeStackScreenProps } from '@react-navigation/native-stack'
import { type ReactNode, useState } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, useWindowDimensions, View } from 'react-native'
import { FiatExchangeEvents } from 'src/analytics/Events'
import ScreenLayout from 'src/components/ScreenLayout'
import Text from 'src/components/Text'
import { getTranslationStrings } from 'src/fiatconnect/account/getTranslationStrings'
import LinkAccountSection from 'src/fiatconnect/account/LinkAccountSection'
import { linkProperties } from 'src/fiatconnect/chosenQuote'
import KycAgreement from 'src/fiatconnect/kyc/KycAgreement'
import { personaInProgressSelector } from 'src/fiatconnect/selectors'
import Waiting from 'src/fiatconnect/Waiting'
import { translator } from 'src/i18n/translator'
import GreyOut from 'src/icons/GreyOut'
import BackButton from 'src/navigator/headers/BackButton'
import HeaderTitleWithSubtitle from 'src/navigator/headers/HeaderTitleWithSubtitle'
import { emptyHeader } from 'src/navigator/headers/presets'
import type { Screens } from 'src/navigator/Screens'
import type { StackParamList } from 'src/navigator/types'
import { useSelector } from 'src/store/hooks'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'

type Props = NativeStackScreenProps<StackParamList, Screens.KycLanding>

/** The two steps before a provider that wants to know its customers: prove who you are, link an account. */
export default function KycLanding({ route }: Props) {
  const { quote, flow, step, personaKycStatus } = route.params
  const { t } = useTranslation()
  const personaInProgress = useSelector(personaInProgressSelector)

  if (personaInProgress) return <Waiting testID="personaInProgress" />
  return (
    <ScreenLayout staysAtEnd={step === 'two'}>
      <Step
        heading={t('fiatConnectKycLandingScreen.stepOne')}
        isActive={step === 'one'}
        veilTestID="step-one-grey"
      >
        <KycAgreement quote={quote} personaKycStatus={personaKycStatus} disabled={step !== 'one'} />
      </Step>
      <View style={styles.line} />
      <Step
        heading={t('fiatConnectKycLandingScreen.stepTwo')}
        isActive={step === 'two'}
        veilTestID="step-two-grey"
      >
        <LinkAccountSection quote={quote} flow={flow} disabled={step !== 'two'} />
      </Step>
    </ScreenLayout>
  )
}

interface StepProps {
  heading: string
  isActive: boolean
  veilTestID: string
  children: ReactNode
}

function Step({ heading, isActive, veilTestID, children }: StepProps) {
  const window = useWindowDimensions()
  const [size, setSize] = useState<{ width: number; height: number }>(window)
  return (
    <View style={styles.step} onLayout={({ nativeEvent }) => setSize(nativeEvent.layout)}>
      {!isActive && <GreyOut width={size.width} height={size.height} testID={veilTestID} />}
      <Text style={styles.heading}>{heading}</Text>
      {children}
    </View>
  )
}

KycLanding.navigationOptions = ({ route }: Props) => {
  const { quote, flow, step } = route.params
  const title = translator.t(getTranslationStrings(quote.getFiatAccountType()).header)
  return {
    ...emptyHeader,
    headerLeft: () => (
      <BackButton
        eventName={FiatExchangeEvents.cico_fc_link_kyc_account_back}
        eventProperties={{ ...linkProperties({ quote, flow }), step }}
      />
    ),
    headerTitle: () => <HeaderTitleWithSubtitle title={title} />,
  }
}

const styles = StyleSheet.create({
  // Until the step is measured, its veil is as large as the window.
  step: { overflow: 'hidden', gap: Spacing.Small12, padding: Spacing.Thick24 },
  heading: { ...typeScale.labelSmall, color: Colors.gray4, textAlign: 'center' },
  line: { height: 1, marginHorizontal: Spacing.Thick24, backgroundColor: Colors.gray2 },
})
