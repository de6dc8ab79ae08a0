import type { ReactNode } from 'react'
import { StyleSheet } from 'react-native'
import Button, { BtnSizes, BtnTypes } from 'src/components/Button'
import ScreenLayout from 'src/components/ScreenLayout'
import { Spacing } from 'src/styles/styles'

interface Choice {
  action: () => void
  text: string
  disabled: boolean
}

interface Props {
  children?: ReactNode
  /** Above the buttons. */
  footer?: ReactNode
  confirmButton: Choice
  modifyButton?: Choice
  isSending?: boolean
}

/** A screen on which something is looked over and then confirmed. */
export default function ReviewFrame({
  children,
  footer,
  confirmButton,
  modifyButton,
  isSending,
}: Props) {
  return (
    <ScreenLayout
      contentStyle={styles.content}
      footer={
        <>
          {footer}
          <Button
            text={confirmButton.text}
            accessibilityLabel={confirmButton.text}
            onPress={confirmButton.action}
            disabled={confirmButton.disabled}
            showLoading={isSending}
            size={BtnSizes.FULL}
            testID="ConfirmButton"
          />
          {modifyButton && (
            <Button
              text={modifyButton.text}
              onPress={modifyButton.action}
              disabled={modifyButton.disabled}
              type={BtnTypes.SECONDARY}
              size={BtnSizes.FULL}
            />
          )}
        </>
      }
    >
      {children}
    </ScreenLayout>
  )
}

const styles = StyleSheet.create({
  content: {
    paddingHorizontal: Spacing.Thick24,
    paddingTop: Spacing.Smallest8,
    gap: Spacing.Thick24,
  },
})
