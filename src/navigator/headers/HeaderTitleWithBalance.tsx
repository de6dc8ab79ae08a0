import type { ReactNode } from 'react'
import { useTranslation } from 'react-i18next'
import CurrencyDisplay from 'src/components/connected/CurrencyDisplay'
import LegacyTokenDisplay from 'src/components/connected/LegacyTokenDisplay'
import Trans from 'src/i18n/Trans'
import HeaderTitleWithSubtitle from 'src/navigator/headers/HeaderTitleWithSubtitle'
import { styles } from 'src/navigator/headers/styles'
import { useTokenInfoByCurrency } from 'src/tokens/hooks'
import { Currency } from 'src/web3/currencies'

interface Props {
  title: ReactNode
  token?: Currency
  switchTitleAndSubtitle?: boolean
  /** Shows token units in place of the local currency. */
  displayCrypto?: boolean
}

/** Shows how much of one of Celo's own currencies the wallet holds. */
export default function HeaderTitleWithBalance({
  title,
  token = Currency.Dollar,
  switchTitleAndSubtitle = false,
  displayCrypto = false,
}: Props) {
  const { t } = useTranslation()
  const tokenInfo = useTokenInfoByCurrency(token)

  if (!tokenInfo?.balance) return withBalance(t('loading'))
  return withBalance(
    <Trans i18nKey="balanceAvailable">
      {displayCrypto ? (
        <LegacyTokenDisplay
          amount={tokenInfo.balance}
          tokenAddress={tokenInfo.address}
          showLocalAmount={false}
          hideSign={false}
          isBalance
        />
      ) : (
        <CurrencyDisplay
          amount={{ value: tokenInfo.balance, currencyCode: token }}
          style={switchTitleAndSubtitle ? styles.headerTitle : styles.headerSubTitle}
        />
      )}
    </Trans>
  )

  function withBalance(balance: ReactNode) {
    return switchTitleAndSubtitle ? (
      <HeaderTitleWithSubtitle title={balance} subTitle={title} />
    ) : (
      <HeaderTitleWithSubtitle title={title} subTitle={balance} />
    )
  }
}
