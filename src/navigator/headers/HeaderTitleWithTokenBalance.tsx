import type { ReactNode } from 'react'
import { Trans } from 'react-i18next'
import TokenDisplay from 'src/components/TokenDisplay'
import HeaderTitleWithSubtitle from 'src/navigator/headers/HeaderTitleWithSubtitle'
import { styles } from 'src/navigator/headers/styles'
import type { TokenBalance } from 'src/tokens/slice'

interface Props {
  title: ReactNode
  showLocalAmount: boolean
  tokenInfo?: TokenBalance
}

export default function HeaderTitleWithTokenBalance({ title, showLocalAmount, tokenInfo }: Props) {
  return (
    <HeaderTitleWithSubtitle
      title={title}
      subTitle={
        tokenInfo ? (
          <Trans i18nKey="balanceAvailable">
            <TokenDisplay
              amount={tokenInfo.balance}
              tokenId={tokenInfo.tokenId}
              showLocalAmount={showLocalAmount}
              style={styles.headerSubTitle}
            />
          </Trans>
        ) : (
          '-'
        )
      }
    />
  )
}
