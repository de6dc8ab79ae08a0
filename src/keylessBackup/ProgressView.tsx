import { useHeaderHeight } from '@react-navigation/elements'
import { type ReactNode, useEffect } from 'react'
import { StyleSheet, useWindowDimensions, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import Button, { BtnSizes, BtnTypes } from 'src/components/Button'
import ScreenLayout from 'src/components/ScreenLayout'
import Text from 'src/components/Text'
import { common } from 'src/keylessBackup/styles'
import type { KeylessBackupStatus } from 'src/keylessBackup/types'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'
import { Logger } from 'src/utils/Logger'

interface Props {
  picture: ReactNode
  title?: string
  body?: ReactNode
  /** The first is the primary one. */
  buttons?: { text: string; onPress: () => void; testID: string }[]
  bottomPadding?: number
}

/** What every state of the progress screen looks like. */
export default function ProgressView({
  picture,
  title,
  body,
  buttons = [],
  bottomPadding = Spacing.Thick24,
}: Props) {
  const { height } = useWindowDimensions()
  const barHeight = useHeaderHeight() - useSafeAreaInsets().top
  const paddingTop = Math.max(0, height / 4 - barHeight)
  return (
    <ScreenLayout
      contentStyle={[common.content, { paddingTop }]}
      footerStyle={[styles.footer, { paddingBottom: bottomPadding }]}
      footer={buttons.map((button, index) => (
        <Button
          key={button.testID}
          {...button}
          size={BtnSizes.FULL}
          type={index === 0 ? BtnTypes.PRIMARY : BtnTypes.SECONDARY}
        />
      ))}
    >
      <View style={styles.picture}>{picture}</View>
      <View style={styles.texts} accessibilityLiveRegion="polite">
        {!!title && (
          <Text style={styles.title} accessibilityRole="header">
            {title}
          </Text>
        )}
        {!!body && <Text style={common.text}>{body}</Text>}
      </View>
    </ScreenLayout>
  )
}

export function UnexpectedStatus({ status }: { status: KeylessBackupStatus }) {
  useEffect(() => {
    Logger.error(
      'keylessBackup/KeylessBackupProgress',
      `Got unexpected keyless backup status: ${status}`
    )
  }, [status])
  return <ScreenLayout />
}

const styles = StyleSheet.create({
  picture: { alignItems: 'center' },
  texts: { gap: Spacing.Regular16 },
  title: { ...typeScale.labelSemiBoldLarge, color: Colors.black, textAlign: 'center' },
  footer: { gap: Spacing.Smallest8 },
})
