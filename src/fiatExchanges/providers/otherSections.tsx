import { useTranslation } from 'react-i18next'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { CoinbasePayEvents, FiatExchangeEvents } from 'src/analytics/Events'
import OfferRow from 'src/fiatExchanges/providers/OfferRow'
import {
  CICOFlow,
  type ExternalExchange,
  type ExternalProvider,
  type LegacyMobileMoneyProvider,
  PaymentMethod,
  type ProviderSelectionAnalyticsData,
  SelectProviderExchangesLink,
  SelectProviderExchangesText,
} from 'src/fiatExchanges/types'
import { legacyOfferFor } from 'src/fiatExchanges/utils'
import { navigate } from 'src/navigator/NavigationService'
import { Screens } from 'src/navigator/Screens'
import { onRampUrl } from 'src/platform/onRamp'
import { useSelector } from 'src/store/hooks'
import { useKnownToken } from 'src/tokens/hooks'
import { navigateToURI } from 'src/utils/linking'
import { useOnMount } from 'src/utils/useOnMount'
import { getNetworkFromNetworkId } from 'src/web3/networks'
import { currentAccountSelector } from 'src/web3/selectors'

// The ways to buy or sell that come without a quote.

interface Props {
  flow: CICOFlow
  tokenId: string
  analyticsData: ProviderSelectionAnalyticsData
}

export function LegacyMobileMoneySection({
  provider,
  flow,
  tokenId,
  analyticsData,
}: Props & { provider: LegacyMobileMoneyProvider }) {
  const { t } = useTranslation()
  const section = { flow, paymentMethod: PaymentMethod.MobileMoney }
  useOnMount(() => {
    AppAnalytics.track(FiatExchangeEvents.cico_providers_section_impression, {
      ...section,
      quoteCount: 1,
      providers: [provider.name],
    })
  })
  const open = () => {
    AppAnalytics.track(FiatExchangeEvents.cico_providers_quote_selected, {
      ...section,
      provider: provider.name,
      kycRequired: false,
      ...analyticsData,
    })
    navigateToURI(legacyOfferFor(provider, tokenId).url)
  }
  return (
    <OfferRow
      title={t('selectProviderScreen.mobileMoney')}
      headline={t('selectProviderScreen.feesVary')}
      name={provider.name}
      onPress={open}
      testIDs={{ row: 'LegacyMobileMoneySection' }}
    />
  )
}

export function CoinbasePaymentSection({
  cryptoAmount,
  coinbaseProvider,
  appId,
  tokenId,
  analyticsData,
}: Props & { cryptoAmount: number; coinbaseProvider: ExternalProvider; appId: string }) {
  const { t } = useTranslation()
  const { symbol, networkId } = useKnownToken(tokenId)
  const address = useSelector(currentAccountSelector)
  const network = getNetworkFromNetworkId(networkId)
  if (!address || !network) return null

  const open = () => {
    const assets = [symbol === 'CELO' ? 'CGLD' : symbol]
    const uri = onRampUrl({
      appId,
      destinationWallets: [{ address, supportedNetworks: [network], assets }],
      presetCryptoAmount: cryptoAmount,
    })
    AppAnalytics.track(CoinbasePayEvents.coinbase_pay_flow_start, analyticsData)
    navigate(Screens.CoinbasePayScreen, { uri })
  }
  return (
    <OfferRow
      title="Coinbase Pay"
      headline={t('selectProviderScreen.feesVary')}
      logo={coinbaseProvider.logo}
      name={coinbaseProvider.name}
      onPress={open}
      testIDs={{ row: 'coinbasePayCard' }}
    />
  )
}

const exchangeRows = {
  [CICOFlow.CashIn]: {
    text: SelectProviderExchangesText.DepositFrom,
    link: SelectProviderExchangesLink.ExchangeQRScreen,
  },
  [CICOFlow.CashOut]: {
    text: SelectProviderExchangesText.CryptoExchange,
    link: SelectProviderExchangesLink.ExternalExchangesScreen,
  },
}

export function ExchangesSection({
  exchanges,
  flow,
  tokenId,
  analyticsData,
}: Props & { exchanges: ExternalExchange[] }) {
  const { t } = useTranslation()
  if (!exchanges.length) return null
  const { text, link } = exchangeRows[flow]
  const open = () => {
    AppAnalytics.track(FiatExchangeEvents.cico_providers_exchanges_selected, {
      flow,
      ...analyticsData,
    })
    if (link === SelectProviderExchangesLink.ExchangeQRScreen) {
      navigate(Screens.ExchangeQR, { flow, exchanges })
    } else {
      navigate(Screens.ExternalExchanges, { tokenId, exchanges })
    }
  }
  const texts =
    text === SelectProviderExchangesText.DepositFrom
      ? {
          title: t('selectProviderScreen.depositFrom'),
          headline: t('selectProviderScreen.cryptoExchangeOrWallet'),
        }
      : {
          title: t('selectProviderScreen.cryptoExchange'),
          headline: t('selectProviderScreen.feesVary'),
          name: t('selectProviderScreen.viewExchanges'),
        }
  return <OfferRow {...texts} onPress={open} testIDs={{ row: 'Exchanges' }} />
}
