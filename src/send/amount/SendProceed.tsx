import type BigNumber from 'bignumber.js'
import { useTranslation } from 'react-i18next'
import Button, { BtnSizes } from 'src/components/Button'
import type { AmountEnteredIn } from 'src/send/types'
import type { TokenInfo } from 'src/tokens/types'

export interface ProceedArgs {
  /** In whole tokens. Worked out from a local amount, it may have more decimals than the token. */
  tokenAmount: BigNumber
  localAmount: BigNumber | null
  token: TokenInfo
  amountEnteredIn: AmountEnteredIn
}

export interface ProceedComponentProps extends Omit<ProceedArgs, 'tokenAmount'> {
  tokenAmount: BigNumber | null
  onPressProceed: (args: ProceedArgs) => void
  disabled: boolean
}

export default function SendProceed({
  tokenAmount,
  localAmount,
  token,
  amountEnteredIn,
  onPressProceed,
  disabled,
}: ProceedComponentProps) {
  const { t } = useTranslation()
  return (
    <Button
      text={t('review')}
      size={BtnSizes.FULL}
      disabled={disabled}
      onPress={() =>
        tokenAmount && onPressProceed({ tokenAmount, localAmount, token, amountEnteredIn })
      }
      testID="SendEnterAmount/ReviewButton"
    />
  )
}
