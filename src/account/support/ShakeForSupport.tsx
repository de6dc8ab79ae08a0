import { type PropsWithChildren, useEffect, useState } from 'react'
import { useTranslation } from 'react-i18next'
import { Modal, Platform, StyleSheet, View } from 'react-native'
import { FullWindowOverlay } from 'react-native-screens'
import { appStateSelector } from 'src/app/selectors'
import { AppState } from 'src/app/types'
import Button, { BtnSizes } from 'src/components/Button'
import { onDemand } from 'src/components/onDemand'
import Text from 'src/components/Text'
import Touchable from 'src/components/Touchable'
import Times from 'src/icons/Times'
import { navigate } from 'src/navigator/NavigationService'
import { Screens } from 'src/navigator/Screens'
import { onShake } from 'src/platform/shake'
import { useSelector } from 'src/store/hooks'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { iconHitslop, Spacing } from 'src/styles/styles'
import { Logger } from 'src/utils/Logger'

const BottomSheetLegacy = onDemand(
  (): typeof import('src/components/BottomSheetLegacy').default =>
    require('src/components/BottomSheetLegacy').default
)

/** Offers help to whoever shakes their phone, whatever screen shows. */
export default function ShakeForSupport() {
  const { t } = useTranslation()
  const isActive = useSelector(appStateSelector) === AppState.Active
  const [isVisible, setIsVisible] = useState(false)

  useEffect(() => {
    if (!isActive) return
    return onShake(() => {
      Logger.info('NavigatorWrapper', 'Shake Event')
      setIsVisible(true)
    })
  }, [isActive])

  const hide = () => setIsVisible(false)
  const contactSupport = () => {
    hide()
    navigate(Screens.SupportContact)
  }

  if (!isVisible) return null
  return (
    <AboveEverything>
      <BottomSheetLegacy isVisible accessibilityLabel={t('havingTrouble')}>
        <View style={styles.top}>
          <Text style={styles.title} accessibilityRole="header" testID="HavingTrouble">
            {t('havingTrouble')}
          </Text>
          <Touchable onPress={hide} hitSlop={iconHitslop} accessibilityLabel={t('close')}>
            <Times />
          </Touchable>
        </View>
        <Text style={styles.text} testID="ShakeForSupport">
          {t('shakeForSupport')}
        </Text>
        <Button
          text={t('contactSupport')}
          size={BtnSizes.FULL}
          onPress={contactSupport}
          testID="ContactSupportFromShake"
        />
      </BottomSheetLegacy>
    </AboveEverything>
  )
}

/** Dialogs and modal screens have windows of their own, and iOS shows no second modal beside one. */
function AboveEverything({ children }: PropsWithChildren) {
  return Platform.OS === 'ios' ? (
    <FullWindowOverlay>{children}</FullWindowOverlay>
  ) : (
    <Modal transparent statusBarTranslucent navigationBarTranslucent animationType="none">
      {children}
    </Modal>
  )
}

const styles = StyleSheet.create({
  top: { flexDirection: 'row', alignItems: 'center', gap: Spacing.Regular16 },
  title: { ...typeScale.titleSmall, flex: 1 },
  text: { ...typeScale.bodyMedium, color: Colors.black, marginVertical: Spacing.Regular16 },
})
