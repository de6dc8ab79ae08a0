import { useTranslation } from 'react-i18next'
import { StyleSheet } from 'react-native'
import BottomSheetLegacy from 'src/components/BottomSheetLegacy'
import Text from 'src/components/Text'
import Touchable, { ringInside } from 'src/components/Touchable'
import type { ExternalExchange } from 'src/fiatExchanges/types'
import { navigate } from 'src/navigator/NavigationService'
import { Screens } from 'src/navigator/Screens'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'

interface Props {
  isVisible: boolean
  exchanges: ExternalExchange[]
  onClose: () => void
  onExchangeSelected?: (exchange: ExternalExchange) => void
}

/** The exchanges from which the wallet can be funded. It stays open behind their pages. */
export default function ExchangesBottomSheet(props: Props) {
  const { isVisible, exchanges, onClose, onExchangeSelected } = props
  const { t } = useTranslation()
  const open = (exchange: ExternalExchange) => {
    navigate(Screens.WebViewScreen, { uri: exchange.link })
    onExchangeSelected?.(exchange)
  }
  const title = t('fiatExchangeFlow.exchange.bottomSheetTitle')
  return (
    <BottomSheetLegacy isVisible={isVisible} onBackgroundPress={onClose} accessibilityLabel={title}>
      <Text accessibilityRole="header" style={styles.title}>
        {title}
      </Text>
      <Text style={styles.info}>{t('fiatExchangeFlow.exchange.bottomSheetInfo')}</Text>
      {exchanges.map((exchange, index) => (
        <Touchable
          key={exchange.name}
          onPress={() => open(exchange)}
          style={[styles.row, index > 0 && styles.separated]}
          testID={`${exchange.name}-Touchable`}
        >
          <Text style={styles.name}>{exchange.name}</Text>
        </Touchable>
      ))}
    </BottomSheetLegacy>
  )
}

const styles = StyleSheet.create({
  title: { ...typeScale.titleSmall, color: Colors.black },
  info: { ...typeScale.bodySmall, color: Colors.gray4, marginVertical: Spacing.Regular16 },
  row: { ...ringInside, paddingVertical: Spacing.Regular16 },
  separated: { borderTopWidth: 1, borderTopColor: Colors.gray2 },
  name: typeScale.labelMedium,
})
