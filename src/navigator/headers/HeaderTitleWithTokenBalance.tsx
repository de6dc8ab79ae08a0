import type { ReactNode } from 'react'
import TokenDisplay from 'src/components/connected/TokenDisplay'
import Trans from 'src/i18n/Trans'
import HeaderTitleWithSubtitle from 'src/navigator/headers/HeaderTitleWithSubtitle'
import { styles } from 'src/navigator/headers/styles'
import type { TokenInfo } from 'src/tokens/types'

interface Props {
  title: ReactNode
  showLocalAmount: boolean
  tokenInfo?: TokenInfo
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
              isBalance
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
