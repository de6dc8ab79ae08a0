import type { NativeStackScreenProps } from '@react-navigation/native-stack'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { FiatExchangeEvents } from 'src/analytics/Events'
import Button, { BtnSizes } from 'src/components/Button'
import ScreenLayout from 'src/components/ScreenLayout'
import Text from 'src/components/Text'
import LinkRow from 'src/fiatExchanges/LinkRow'
import type { ExternalExchange } from 'src/fiatExchanges/types'
import { translator } from 'src/i18n/translator'
import BackButton from 'src/navigator/headers/BackButton'
import HeaderTitleWithSubtitle from 'src/navigator/headers/HeaderTitleWithSubtitle'
import { emptyHeader } from 'src/navigator/headers/presets'
import { navigate } from 'src/navigator/NavigationService'
import { Screens } from 'src/navigator/Screens'
import type { StackParamList } from 'src/navigator/types'
import { canSendTokensSelector } from 'src/send/selectors'
import { useSelector } from 'src/store/hooks'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'
import { useTokenInfo } from 'src/tokens/hooks'
import { navigateToURI } from 'src/utils/linking'

type Props = NativeStackScreenProps<StackParamList, Screens.ExternalExchanges>

/** The exchanges to which a token can be sent to sell it. */
export default function ExternalExchanges({ route }: Props) {
  const { tokenId, exchanges = [] } = route.params
  const { t } = useTranslation()
  const token = useTokenInfo(tokenId)
  const open = ({ name, link }: ExternalExchange) => {
    AppAnalytics.track(FiatExchangeEvents.external_exchange_link, { name, link, isCashIn: false })
    navigateToURI(link)
  }
  return (
    <ScreenLayout
      footer={exchanges.length > 0 && <SendBar selectedTokenId={tokenId} />}
      footerStyle={styles.footer}
    >
      <Text style={styles.intro}>{t('youCanTransferOut', { digitalAsset: token?.symbol })}</Text>
      {exchanges.map((exchange, index) => (
        <LinkRow
          key={exchange.name}
          title={exchange.name}
          onPress={() => open(exchange)}
          testID="provider"
          contentTestID={`provider-${index}`}
        />
      ))}
    </ScreenLayout>
  )
}

function SendBar({ selectedTokenId }: { selectedTokenId: string }) {
  const { t } = useTranslation()
  const token = useTokenInfo(selectedTokenId)
  const canSend = useSelector(canSendTokensSelector)
  const send = () => {
    navigate(Screens.SendSelectRecipient, {
      defaultTokenIdOverride: token?.tokenId,
      forceTokenId: !!token,
    })
    AppAnalytics.track(FiatExchangeEvents.cico_non_celo_exchange_send_bar_continue)
  }
  return (
    <View style={styles.bar} testID="SendBar">
      <Button
        text={t('send')}
        size={BtnSizes.MEDIUM}
        onPress={send}
        disabled={!canSend}
        testID="SendBar/SendButton"
      />
    </View>
  )
}

ExternalExchanges.navigationOptions = () => ({
  ...emptyHeader,
  headerLeft: () => <BackButton eventName={FiatExchangeEvents.cico_external_exchanges_back} />,
  headerTitle: () => <HeaderTitleWithSubtitle title={translator.t('exchanges')} />,
})

const styles = StyleSheet.create({
  intro: { ...typeScale.bodyMedium, padding: Spacing.Regular16 },
  footer: { paddingHorizontal: 0, paddingBottom: 0 },
  bar: {
    alignItems: 'center',
    padding: Spacing.Regular16,
    borderTopWidth: 1,
    borderTopColor: Colors.gray2,
  },
})
