import type { RefObject } from 'react'
import { StyleSheet } from 'react-native'
import { SafeAreaView } from 'react-native-safe-area-context'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { QrScreenEvents } from 'src/analytics/Events'
import { HEADER_HEIGHT } from 'src/navigator/headers/styles'
import QRCodeDisplay from 'src/qrcode/QRCodeDisplay'
import type { QrDrawing } from 'src/qrcode/types'
import { Colors } from 'src/styles/colors'

interface Props {
  qrSvgRef: RefObject<QrDrawing | null>
}

/** The tab with one's own code. */
export default function QRCodePicker({ qrSvgRef }: Props) {
  return (
    <SafeAreaView style={styles.page}>
      <QRCodeDisplay
        qrSvgRef={qrSvgRef}
        onPressCopy={() => AppAnalytics.track(QrScreenEvents.qr_screen_copy_address)}
      />
    </SafeAreaView>
  )
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.white, paddingTop: HEADER_HEIGHT },
})
