import { useEffect, useRef } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet } from 'react-native'
import BottomSheetBase, { type BottomSheetHandle } from 'src/components/BottomSheetBase'
import BottomSheetScrollView from 'src/components/BottomSheetScrollView'
import Text from 'src/components/Text'
import Touchable, { ringInside } from 'src/components/Touchable'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'
import { openInBrowser } from 'src/webview/openInBrowser'

interface Props {
  currentUrl: string
  isVisible: boolean
  onClose: () => void
  toggleBottomSheet: () => void
}

/** The further choices, wherever the system has no sheet of its own for them. */
export default function WebViewAndroidBottomSheet({
  currentUrl,
  isVisible,
  onClose,
  toggleBottomSheet,
}: Props) {
  const { t } = useTranslation()
  const sheet = useRef<BottomSheetHandle>(null)
  useEffect(() => {
    if (isVisible) {
      sheet.current?.snapToIndex(0, { duration: 400 })
    } else {
      sheet.current?.close()
    }
  }, [isVisible])

  const openExternal = () => {
    openInBrowser(currentUrl)
    toggleBottomSheet()
  }
  return (
    <BottomSheetBase
      forwardedRef={sheet}
      onClose={onClose}
      accessibilityLabel={t('tokenDetails.moreActions')}
    >
      <BottomSheetScrollView containerStyle={styles.rows} testId="WebViewAndroidBottomSheet">
        <Touchable onPress={openExternal} style={styles.row} testID="WebView/OpenExternal">
          <Text style={styles.text}>{t('webView.openExternal')}</Text>
        </Touchable>
        <Touchable onPress={onClose} style={styles.row} testID="WebView/Dismiss">
          <Text style={styles.text}>{t('dismiss')}</Text>
        </Touchable>
      </BottomSheetScrollView>
    </BottomSheetBase>
  )
}

const styles = StyleSheet.create({
  rows: { paddingHorizontal: 0, paddingTop: 0 },
  row: { ...ringInside, paddingHorizontal: Spacing.Thick24, paddingVertical: Spacing.Regular16 },
  text: typeScale.bodyMedium,
})
