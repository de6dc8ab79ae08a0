/*
 * Fills InviteModal with the texts for an invitation that names no contact, and reports the result
 * of each share to analytics.
 */
import { useTranslation } from 'react-i18next'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { InviteEvents } from 'src/analytics/Events'
import InviteModal from 'src/invite/InviteModal'
import { useInvite } from 'src/invite/useInvite'
import { headerWithBackButton } from 'src/navigator/headers/presets'

/** Invites anybody. */
export default function Invite() {
  const { t } = useTranslation()
  // InviteModal has no prop for variant, so it is taken out here to pick the texts, and the rest
  // is passed on.
  const { variant, ...invite } = useInvite('inviteWithUrl.share', (result) =>
    AppAnalytics.track(InviteEvents.invite_with_referral_url, result)
  )
  return (
    <InviteModal
      {...invite}
      title={t(`inviteWithUrl.${variant}title`)}
      descriptionI18nKey={`inviteWithUrl.${variant}body`}
      buttonLabel={t('inviteWithUrl.button')}
    />
  )
}

Invite.navigationOptions = headerWithBackButton
