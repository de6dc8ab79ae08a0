import { useTranslation } from 'react-i18next'
import { StyleSheet } from 'react-native'
import { RESTART_APP_I18N_KEY, restartApp } from 'src/app/restartApp'
import FullscreenCTA from 'src/components/FullscreenCTA'
import Text from 'src/components/Text'
import { translator } from 'src/i18n/translator'
import { noHeader } from 'src/navigator/headers/presets'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'

interface Props {
  /** A key of the string table, or any text. */
  errorMessage?: string
  /** Leaves the screen that failed. Without it the app can only be started anew. */
  onClose?: () => void
  /** Given when the navigator draws the screen. */
  route?: { params?: { errorMessage?: string } }
}

export default function ErrorScreen({ errorMessage, onClose, route }: Props) {
  const { t } = useTranslation()
  const message = errorMessage || route?.params?.errorMessage || 'unknown'
  return (
    <FullscreenCTA
      title={t('oops')}
      subtitle={t('somethingWrong')}
      CTAText={t(onClose ? 'dismiss' : RESTART_APP_I18N_KEY)}
      CTAHandler={onClose ?? restartApp}
    >
      <Text style={styles.message} numberOfLines={10} ellipsizeMode="tail">
        {translator.exists(message) ? t(message as 'unknown') : message}
      </Text>
    </FullscreenCTA>
  )
}

ErrorScreen.navigationOptions = noHeader

const styles = StyleSheet.create({
  message: { ...typeScale.bodyMedium, fontSize: 12, lineHeight: 18, color: Colors.black },
})
