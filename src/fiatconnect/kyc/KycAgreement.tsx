import { useRef, useState } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import type { KycStatus } from 'src/account/types'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { CICOEvents } from 'src/analytics/Events'
import Text from 'src/components/Text'
import TextLink from 'src/components/TextLink'
import Touchable from 'src/components/Touchable'
import Persona from 'src/fiatconnect/kyc/Persona'
import { personaFinished, personaStarted, postKyc } from 'src/fiatconnect/slice'
import type { ChosenQuote } from 'src/fiatconnect/types'
import Trans from 'src/i18n/Trans'
import CheckBox from 'src/icons/CheckBox'
import { DynamicConfigs } from 'src/statsig/constants'
import { useDynamicConfigParams } from 'src/statsig/hooks'
import { StatsigDynamicConfigs } from 'src/statsig/types'
import { useDispatch } from 'src/store/hooks'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { iconHitslop, Spacing } from 'src/styles/styles'

/** In ms. The spinner takes the steps' place only when the vendor's screens have slid over them. */
const SPINNER_DELAY = 500

interface Props {
  quote: ChosenQuote
  personaKycStatus?: KycStatus
  /** The step is done already. */
  disabled: boolean
}

/** Asks for the user's consent, and then has their identity checked. */
export default function KycAgreement({ quote, personaKycStatus, disabled }: Props) {
  const { t } = useTranslation()
  const dispatch = useDispatch()
  const { links } = useDynamicConfigParams(DynamicConfigs[StatsigDynamicConfigs.APP_CONFIG])
  const [isAgreed, setIsAgreed] = useState(false)
  const spinnerTimer = useRef<ReturnType<typeof setTimeout>>(undefined)

  const start = () => {
    AppAnalytics.track(CICOEvents.persona_kyc_start)
    spinnerTimer.current = setTimeout(() => dispatch(personaStarted()), SPINNER_DELAY)
  }
  // An inquiry may end before the spinner is due, and nothing would take a later one away.
  const giveUp = () => {
    clearTimeout(spinnerTimer.current)
    dispatch(personaFinished())
  }
  const handOver = () => {
    clearTimeout(spinnerTimer.current)
    dispatch(personaStarted())
    dispatch(postKyc({ quote }))
  }

  const checked = disabled || isAgreed
  return (
    <View style={styles.content}>
      <Text accessibilityRole="header" style={styles.title}>
        {t('fiatConnectKycLandingScreen.title')}
      </Text>
      <Text style={styles.description} testID="descriptionText">
        {t('fiatConnectKycLandingScreen.description')}
      </Text>
      <View style={styles.consent}>
        <Touchable
          onPress={() => setIsAgreed(!isAgreed)}
          disabled={disabled}
          hitSlop={iconHitslop}
          accessibilityRole="checkbox"
          accessibilityState={{ checked }}
          accessibilityLabel={t('fiatConnectKycLandingScreen.disclaimer').replace(/<\/?\d>/g, '')}
          testID="checkbox"
        >
          <CheckBox checked={checked} testID="checkbox" />
        </Touchable>
        <Text style={styles.disclaimer}>
          <Trans i18nKey="fiatConnectKycLandingScreen.disclaimer">
            <TextLink url={links.privacy} testID="providerNameText" />
          </Trans>
        </Text>
      </View>
      <Persona
        text={t('fiatConnectKycLandingScreen.button')}
        kycStatus={personaKycStatus}
        disabled={disabled || !isAgreed}
        onPress={start}
        onSuccess={handOver}
        onCanceled={giveUp}
        onError={giveUp}
      />
    </View>
  )
}

const styles = StyleSheet.create({
  content: { alignItems: 'center', gap: Spacing.Small12 },
  title: { ...typeScale.titleSmall, textAlign: 'center' },
  description: { ...typeScale.bodyMedium, textAlign: 'center' },
  consent: {
    alignSelf: 'stretch',
    flexDirection: 'row',
    alignItems: 'flex-start',
    gap: Spacing.Regular16,
    marginVertical: Spacing.Small12,
  },
  disclaimer: { ...typeScale.bodySmall, color: Colors.gray4, flex: 1, minWidth: 0 },
})
