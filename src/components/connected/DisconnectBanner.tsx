import { useTranslation } from 'react-i18next'
import { StyleSheet } from 'react-native'
import Text from 'src/components/Text'
import { hasBeenConnectedSelector, isAppConnected } from 'src/networkInfo/selectors'
import { useSelector } from 'src/store/hooks'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'

interface Props {
  /** Most stand in top bars, which don't grow with the device's text size. */
  allowFontScaling?: boolean
}

/** Says that the app is offline, and nothing while it isn't. A loss of connection reads differently from the first wait. */
export default function DisconnectBanner({ allowFontScaling = false }: Props) {
  const { t } = useTranslation()
  const connected = useSelector(isAppConnected)
  const hasBeenConnected = useSelector(hasBeenConnectedSelector)
  const scaling = { allowFontScaling }

  if (connected) {
    return null
  }
  return hasBeenConnected ? (
    <Text {...scaling} style={[styles.text, styles.poor]} accessibilityLiveRegion="polite">
      <Text {...scaling} style={typeScale.labelSemiBoldMedium}>
        {t('poorConnection.0')}
      </Text>{' '}
      {t('poorConnection.1')}
    </Text>
  ) : (
    <Text {...scaling} style={[styles.text, typeScale.labelSemiBoldMedium, styles.connecting]}>
      {t('connectingToCelo')}
    </Text>
  )
}

const styles = StyleSheet.create({
  text: { ...typeScale.bodySmall, lineHeight: undefined, textAlign: 'center' },
  poor: { color: Colors.error },
  connecting: { color: Colors.gray4 },
})
