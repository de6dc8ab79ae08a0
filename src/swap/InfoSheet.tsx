import type { ReactNode, RefObject } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet } from 'react-native'
import BottomSheet from 'src/components/BottomSheet'
import type { BottomSheetHandle } from 'src/components/BottomSheetBase'
import Button, { BtnSizes, BtnTypes } from 'src/components/Button'
import { Spacing } from 'src/styles/styles'

interface Props {
  forwardedRef: RefObject<BottomSheetHandle | null>
  title: string
  description?: string
  children?: ReactNode
}

/** An explanation, and the button that closes it. */
export default function InfoSheet({ forwardedRef, title, description, children }: Props) {
  const { t } = useTranslation()
  return (
    <BottomSheet forwardedRef={forwardedRef} title={title} description={description}>
      {children}
      <Button
        text={t('swapScreen.transactionDetails.infoDismissButton')}
        onPress={() => forwardedRef.current?.close()}
        type={BtnTypes.SECONDARY}
        size={BtnSizes.FULL}
        style={styles.button}
      />
    </BottomSheet>
  )
}

const styles = StyleSheet.create({ button: { marginTop: Spacing.Regular16 } })
