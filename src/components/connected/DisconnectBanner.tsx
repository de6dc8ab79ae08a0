import { useEffect } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet } from 'react-native'
import Text from 'src/components/Text'
import { isAppConnected } from 'src/networkInfo/selectors'
import { useSelector } from 'src/store/hooks'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'

/** For the whole run of the app: a second loss of connection reads differently from the first wait. */
let hasBeenConnected = false

/** It stands in top bars, which don't grow with the device's text size. */
const fixedSize = { allowFontScaling: false }

/** Says that the app is offline, and nothing while it isn't. */
export default function DisconnectBanner() {
  const { t } = useTranslation()
  const connected = useSelector(isAppConnected)

  useEffect(() => {
    hasBeenConnected ||= connected
  }, [connected])

  if (connected) {
    return null
  }
  return hasBeenConnected ? (
    <Text {...fixedSize} style={[styles.text, styles.poor]} accessibilityLiveRegion="polite">
      <Text {...fixedSize} style={typeScale.labelSemiBoldMedium}>
        {t('poorConnection.0')}
      </Text>{' '}
      {t('poorConnection.1')}
    </Text>
  ) : (
    <Text {...fixedSize} style={[styles.text, typeScale.labelSemiBoldMedium, styles.connecting]}>
      {t('connectingToCelo')}
    </Text>
  )
}

const styles = StyleSheet.create({
  text: { ...typeScale.bodySmall, lineHeight: undefined, textAlign: 'center' },
  poor: { color: Colors.error },
  connecting: { color: Colors.gray4 },
})
