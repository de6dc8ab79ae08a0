/*
 * Fills InviteModal with texts that name one recipient. The parent decides when it goes away:
 * sharing only reports an event and leaves the modal open, while going back reports another event
 * and then calls onClose.
 */
import { useTranslation } from 'react-i18next'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { InviteEvents } from 'src/analytics/Events'
import InviteModal from 'src/invite/InviteModal'
import { useInvite } from 'src/invite/useInvite'
import { getDisplayName } from 'src/recipients/recipient'
import type { Recipient } from 'src/recipients/types'
import { getPhoneHash } from 'src/utils/getPhoneHash'

interface Props {
  recipient: Recipient
  onClose: () => void
}

/** Invites someone whose number has no wallet. */
export default function InviteOptionsModal({ recipient, onClose }: Props) {
  const { t } = useTranslation()
  const { e164PhoneNumber } = recipient
  const contactName = getDisplayName(recipient, t)
  // The event carries a hash in place of the phone number, or null for a recipient without a
  // number, as there is nothing to hash then.
  const { variant, ...invite } = useInvite('inviteModal.shareMessage', () =>
    AppAnalytics.track(InviteEvents.invite_with_share, {
      phoneNumberHash: e164PhoneNumber ? getPhoneHash(e164PhoneNumber) : null,
    })
  )
  // Tracks first, as onClose may remove this component.
  const close = () => {
    AppAnalytics.track(InviteEvents.invite_with_share_dismiss)
    onClose()
  }
  return (
    <InviteModal
      {...invite}
      title={t(`inviteModal.${variant}title`, { contactName })}
      descriptionI18nKey={`inviteModal.${variant}body`}
      contactName={contactName}
      buttonLabel={t('inviteModal.sendInviteButtonLabel')}
      onClose={close}
    />
  )
}
