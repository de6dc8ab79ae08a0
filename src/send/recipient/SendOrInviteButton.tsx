import { useTranslation } from 'react-i18next'
import Button, { BtnSizes } from 'src/components/Button'
import { type Recipient, RecipientType, RecipientVerificationStatus } from 'src/recipients/types'

interface Props {
  recipient?: Recipient
  recipientVerificationStatus: RecipientVerificationStatus
  onPress: (shouldInvite: boolean) => void
}

/** Invites whoever has a number but no wallet, and leads on to the payment for all others. */
export default function SendOrInviteButton({
  recipient,
  recipientVerificationStatus: status,
  onPress,
}: Props) {
  const { t } = useTranslation()
  const shouldInvite =
    recipient?.recipientType === RecipientType.PhoneNumber &&
    status === RecipientVerificationStatus.UNVERIFIED
  return (
    <Button
      text={t(`sendSelectRecipient.buttons.${shouldInvite ? 'invite' : 'send'}`)}
      size={BtnSizes.FULL}
      disabled={!!recipient && status === RecipientVerificationStatus.UNKNOWN}
      onPress={() => onPress(shouldInvite)}
      testID="SendOrInviteButton"
    />
  )
}
