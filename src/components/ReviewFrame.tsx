import {
  type ComponentType,
  createElement,
  isValidElement,
  type ReactElement,
  type ReactNode,
} from 'react'
import { useTranslation } from 'react-i18next'
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native'
import Button, { BtnSizes, BtnTypes } from 'src/components/Button'
import CircleButton from 'src/components/CircleButton'
import ScreenLayout from 'src/components/ScreenLayout'
import { useKeyboardHeight } from 'src/components/useKeyboardHeight'
import { Spacing } from 'src/styles/styles'

interface Choice {
  action: () => void
  text: string
  disabled?: boolean
}

/** As the lists of React Native take theirs: a component, or an element where it needs properties. */
type Slot = ComponentType | ReactElement

interface Props {
  children?: ReactNode
  /** Above the content, with which it scrolls. */
  HeaderComponent?: Slot
  /** Above the buttons. Alone it has to offer a way on by itself. */
  FooterComponent?: Slot
  /** Takes the place of the footer and the buttons while one types. */
  LabelAboveKeyboard?: Slot
  confirmButton?: Choice
  modifyButton?: Choice
  /** Where there is neither of these buttons, a round one calls it. */
  navigateBack?: () => void
  isSending?: boolean
  style?: StyleProp<ViewStyle>
}

const drawSlot = (slot?: Slot) => (!slot || isValidElement(slot) ? slot : createElement(slot))

/** A screen on which something is looked over and then confirmed. */
export default function ReviewFrame({
  children,
  HeaderComponent,
  FooterComponent,
  LabelAboveKeyboard,
  confirmButton,
  modifyButton,
  navigateBack,
  isSending,
  style,
}: Props) {
  const { t } = useTranslation()
  const keyboardVisible = useKeyboardHeight() > 0
  const hasButtons = !!(confirmButton || modifyButton)
  if (!hasButtons && !navigateBack && !FooterComponent) {
    throw new Error(
      'Review Frame must be provided confirm/modify buttons, navigateBack callback, or other Footer component to navigate away from screen'
    )
  }
  const footer = (
    <>
      {drawSlot(FooterComponent)}
      {confirmButton && (
        <Button
          text={confirmButton.text}
          accessibilityLabel={confirmButton.text}
          onPress={confirmButton.action}
          disabled={confirmButton.disabled}
          showLoading={isSending}
          size={BtnSizes.FULL}
          testID="ConfirmButton"
        />
      )}
      {modifyButton && (
        <Button
          text={modifyButton.text}
          onPress={modifyButton.action}
          disabled={modifyButton.disabled}
          type={BtnTypes.SECONDARY}
          size={BtnSizes.FULL}
        />
      )}
      {!hasButtons && navigateBack && (
        <CircleButton solid onPress={navigateBack} accessibilityLabel={t('close')} />
      )}
    </>
  )
  return (
    <ScreenLayout
      style={style}
      contentStyle={styles.content}
      // Without a label for it, the keyboard is that of the screen before, and about to close.
      footer={keyboardVisible && LabelAboveKeyboard ? drawSlot(LabelAboveKeyboard) : footer}
    >
      {drawSlot(HeaderComponent)}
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
