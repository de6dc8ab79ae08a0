import { useIsFocused } from '@react-navigation/native'
import { useRef, useState } from 'react'
import { StatusBar, StyleSheet, View } from 'react-native'
import { cameraPermission } from 'src/platform/QrCamera'
import { handleQRCodeDetected } from 'src/qrcode/actions'
import QRScanner from 'src/qrcode/QRScanner'
import type { QrCode } from 'src/qrcode/types'
import { useDispatch } from 'src/store/hooks'
import { Logger } from 'src/utils/Logger'
import { useAsync } from 'src/utils/useAsync'

interface Props {
  /** Takes the codes in place of `qrCodeSaga`. */
  onQRCodeDetected?: (qrCode: QrCode) => void
}

export default function ScannerScene({ onQRCodeDetected }: Props) {
  const dispatch = useDispatch()
  const isFocused = useIsFocused()
  const [wasFocused, setWasFocused] = useState(isFocused)
  if (isFocused && !wasFocused) setWasFocused(true)
  const { result: permission } = useAsync(cameraPermission, [])
  const lastHandled = useRef('')

  const onCode = (qrCode: QrCode) => {
    // A code that comes into sight under the screens of a payment must not change its payee.
    if (!isFocused || qrCode.data === lastHandled.current) return
    lastHandled.current = qrCode.data
    Logger.debug('QRScanner', 'Bar code detected')
    if (onQRCodeDetected) onQRCodeDetected(qrCode)
    else dispatch(handleQRCodeDetected(qrCode))
  }

  // Who only shows their own code isn't asked for the camera.
  const mayStart = wasFocused || (!!permission && permission !== 'denied')
  return (
    <View style={styles.scene}>
      {isFocused && <StatusBar barStyle="light-content" />}
      {mayStart && <QRScanner onQRCodeDetected={onCode} />}
    </View>
  )
}

const styles = StyleSheet.create({ scene: { flex: 1, justifyContent: 'center' } })
