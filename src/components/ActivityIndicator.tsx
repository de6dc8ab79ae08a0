import { useTranslation } from 'react-i18next'
// biome-ignore lint/style/noRestrictedImports: this is what stands in for it
import { type ActivityIndicatorProps, ActivityIndicator as PlatformIndicator } from 'react-native'
import { Colors } from 'src/styles/colors'

/** The system's spinner, in the app's colour and with a name for those who can't see it. */
export default function ActivityIndicator(props: ActivityIndicatorProps) {
  const { t } = useTranslation()
  return <PlatformIndicator color={Colors.accent} accessibilityLabel={t('loading')} {...props} />
}
