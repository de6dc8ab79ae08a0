import type { ReactNode } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import Touchable from 'src/components/Touchable'
import BackChevron from 'src/icons/BackChevron'
import ForwardChevron from 'src/icons/ForwardChevron'
import Refresh from 'src/icons/Refresh'
import TripleDotVertical from 'src/icons/TripleDotVertical'
import { Colors } from 'src/styles/colors'
import { Spacing } from 'src/styles/styles'

interface Props {
  canGoBack: boolean
  canGoForward: boolean
  onBack: () => void
  onForward: () => void
  onRefresh: () => void
  onMore: () => void
}

/** The buttons under the page. */
export default function WebViewBar({
  canGoBack,
  canGoForward,
  onBack,
  onForward,
  onRefresh,
  onMore,
}: Props) {
  const { t } = useTranslation()
  return (
    <View style={styles.bar}>
      <BarButton name="GoBack" label={t('goBack')} onPress={onBack} disabled={!canGoBack}>
        <BackChevron color={canGoBack ? Colors.black : Colors.gray2} />
      </BarButton>
      <BarButton name="GoForward" label={t('next')} onPress={onForward} disabled={!canGoForward}>
        <ForwardChevron color={canGoForward ? Colors.black : Colors.gray2} />
      </BarButton>
      <BarButton name="Refresh" label={t('refreshBalances')} onPress={onRefresh}>
        <Refresh height={20} />
      </BarButton>
      <BarButton name="More" label={t('tokenDetails.moreActions')} onPress={onMore}>
        <TripleDotVertical color={Colors.black} />
      </BarButton>
    </View>
  )
}

interface ButtonProps {
  name: string
  label: string
  onPress: () => void
  disabled?: boolean
  children: ReactNode
}

function BarButton({ name, label, ...props }: ButtonProps) {
  return (
    <Touchable
      borderless
      accessibilityLabel={label}
      style={styles.button}
      testID={`WebViewScreen/${name}`}
      {...props}
    />
  )
}

const styles = StyleSheet.create({
  bar: {
    height: 52,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: Spacing.Large32,
    borderTopWidth: 1,
    borderTopColor: Colors.gray2,
  },
  button: { width: 48, height: 48, alignItems: 'center', justifyContent: 'center' },
})
