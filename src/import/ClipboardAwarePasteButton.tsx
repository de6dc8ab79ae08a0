/*
 * Draws a button that hands the clipboard's text to its parent, or nothing while shouldShow is
 * false. The text is asked for at the press, through getClipboardContent, and goes on to onPress
 * once it has arrived.
 */
import { memo, useEffect } from 'react'
import { useTranslation } from 'react-i18next'
import { LayoutAnimation, Platform, StyleSheet } from 'react-native'
import Text from 'src/components/Text'
import Touchable from 'src/components/Touchable'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { ensureError } from 'src/utils/ensureError'
import { Logger } from 'src/utils/Logger'

interface Props {
  getClipboardContent: () => Promise<string>
  shouldShow: boolean
  onPress: (clipboardContent: string) => void
}

export default memo(function ClipboardAwarePasteButton({
  getClipboardContent,
  shouldShow,
  onPress,
}: Props) {
  const { t } = useTranslation()

  // biome-ignore lint/correctness/useExhaustiveDependencies: it animates the coming and the going
  useEffect(() => {
    // Prepares the animation of the next layout change; the effect also runs once on mounting.
    if (Platform.OS === 'ios') LayoutAnimation.easeInEaseOut()
  }, [shouldShow])

  const paste = async () => {
    try {
      // A rejected read skips onPress, so the parent's text stays as it was.
      onPress(await getClipboardContent())
    } catch (error) {
      // The user may refuse the read.
      Logger.warn('ClipboardAwarePasteButton', 'Could not read the clipboard', ensureError(error))
    }
  }

  // Stands below the hooks, which React needs in the same order on every render.
  if (!shouldShow) return null
  return (
    <Touchable onPress={paste} style={styles.button} testID="PasteButton">
      <Text style={styles.label} maxFontSizeMultiplier={1}>
        {t('paste')}
      </Text>
    </Touchable>
  )
})

const styles = StyleSheet.create({
  button: { height: 48, alignItems: 'center', justifyContent: 'center' },
  label: { ...typeScale.labelSemiBoldMedium, color: Colors.accent },
})
