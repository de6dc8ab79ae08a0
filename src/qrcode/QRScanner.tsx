import { useState } from 'react'
import { useTranslation } from 'react-i18next'
import { Keyboard, Platform, StyleSheet, View } from 'react-native'
import { useSafeAreaFrame, useSafeAreaInsets } from 'react-native-safe-area-context'
import Svg, { Defs, Mask, Rect } from 'react-native-svg'
import Modal from 'src/components/Modal'
import Text from 'src/components/Text'
import TextButton from 'src/components/TextButton'
import CTextInput from 'src/components/TextInput'
import Touchable from 'src/components/Touchable'
import { isEmulator } from 'src/platform/deviceInfo'
import QrCamera from 'src/platform/QrCamera'
import type { QrCode } from 'src/qrcode/types'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'
import { navigateToPhoneSettings } from 'src/utils/linking'
import { useAsync } from 'src/utils/useAsync'

const MARGIN = 40
/** The dialog has gone by then, so that the next screen can open. */
const SUBMIT_AFTER_MS = 500

interface Props {
  onQRCodeDetected: (qrCode: QrCode) => void
}

export default function QRScanner({ onQRCodeDetected }: Props) {
  const { t } = useTranslation()
  const { bottom } = useSafeAreaInsets()
  const { result: hasNoCamera } = useAsync(isEmulator, [])
  const [typed, setTyped] = useState<string>()

  const close = () => setTyped(undefined)
  const submit = () => {
    Keyboard.dismiss()
    close()
    setTimeout(() => onQRCodeDetected({ type: '', data: typed ?? '' }), SUBMIT_AFTER_MS)
  }

  const info = (
    <Text style={styles.text} testID="CameraScanInfo">
      {t('cameraScanInfo')}
    </Text>
  )
  return (
    <QrCamera onCode={onQRCodeDetected} notAuthorized={<NotAuthorizedView />} testID="Camera">
      <SeeThroughOverlay />
      <View style={[styles.info, { bottom: bottom + Spacing.Large32 }]}>
        {hasNoCamera ? (
          <Touchable onPress={() => setTyped('')} testID="ManualInputButton">
            {info}
          </Touchable>
        ) : (
          info
        )}
      </View>
      <Modal isVisible={typed !== undefined} onBack={close}>
        <Text style={typeScale.titleSmall}>{t('enterQRCode')}</Text>
        <CTextInput
          value={typed}
          onChangeText={setTyped}
          autoFocus
          autoCapitalize="none"
          accessibilityLabel={t('enterQRCode')}
          style={styles.field}
          testID="ManualInput"
        />
        <View style={styles.buttons}>
          <TextButton onPress={close}>{t('cancel')}</TextButton>
          <TextButton onPress={submit} testID="ManualSubmit">
            {t('submit')}
          </TextButton>
        </View>
      </Modal>
    </QrCamera>
  )
}

function SeeThroughOverlay() {
  const { width, height } = useSafeAreaFrame()
  const side = width - 2 * MARGIN
  return (
    <Svg
      width={width}
      height={height}
      viewBox={`0 0 ${width} ${height}`}
      style={StyleSheet.absoluteFill}
    >
      <Defs>
        <Mask id="scanWindow">
          <Rect width={width} height={height} fill="white" />
          <Rect x={MARGIN} y={(height - side) / 2} width={side} height={side} rx={8} fill="black" />
        </Mask>
      </Defs>
      <Rect width={width} height={height} fill={`${Colors.black}80`} mask="url(#scanWindow)" />
    </Svg>
  )
}

function NotAuthorizedView() {
  const { t } = useTranslation()
  return (
    <View style={styles.refused}>
      <Text accessibilityRole="header" style={styles.title}>
        {t('cameraNotAuthorizedTitle')}
      </Text>
      <Text style={styles.text}>{t('cameraNotAuthorizedDescription')}</Text>
      {/* A page can't open its browser's settings. */}
      {Platform.OS !== 'web' && (
        <TextButton onPress={navigateToPhoneSettings}>{t('cameraSettings')}</TextButton>
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  info: { position: 'absolute', left: Spacing.Regular16, right: Spacing.Regular16 },
  text: { ...typeScale.bodyMedium, color: Colors.white, textAlign: 'center' },
  title: { ...typeScale.titleSmall, color: Colors.white, textAlign: 'center' },
  refused: { padding: Spacing.Large32, gap: Spacing.Regular16, alignItems: 'center' },
  field: { flex: 0, marginVertical: Spacing.Regular16 },
  buttons: { flexDirection: 'row', justifyContent: 'space-evenly' },
})
