/*
 * Gets the user's invite link and shares it in a message that fits the reward. useShareUrl asks
 * for the link as soon as the wallet's address is known. useInvite puts it into the message, keeps
 * the button disabled until it is there, and hands the outcome of a share to the screen's own
 * callback.
 */
import { useTranslation } from 'react-i18next'
import { showError } from 'src/alert/actions'
import { ErrorMessages } from 'src/alert/ErrorMessages'
import { FIREBASE_ENABLED } from 'src/config'
import { createInviteLink } from 'src/invite/dynamicLinks'
import { useReconnection } from 'src/networkInfo/useReconnection'
import { type ShareResult, share } from 'src/platform/share'
import { inviteRewardsActiveSelector, inviteRewardsTypeSelector } from 'src/send/selectors'
import { InviteRewardsType } from 'src/send/types'
import { DynamicConfigs } from 'src/statsig/constants'
import { useDynamicConfigParams } from 'src/statsig/hooks'
import { StatsigDynamicConfigs } from 'src/statsig/types'
import { useDispatch, useSelector } from 'src/store/hooks'
import { Logger } from 'src/utils/Logger'
import { useAsync, useAsyncCallback } from 'src/utils/useAsync'
import { walletAddressSelector } from 'src/web3/selectors'

/** The user's invite link, once there is one. */
export function useShareUrl() {
  const dispatch = useDispatch()
  const address = useSelector(walletAddressSelector)
  const onError = (error: Error) => {
    Logger.debug('InviteWithReferralURL', 'Error while creating a dynamic link', error)
    dispatch(showError(ErrorMessages.INVITE_WITH_URL_FAILED))
  }
  // Without an address or Firebase no request is made and the result stays undefined, which isn't
  // an error: nothing is shown, and the button stays disabled. A change of address runs this
  // again.
  const link = useAsync(
    () => (address && FIREBASE_ENABLED ? createInviteLink(address) : undefined),
    [address],
    { onError }
  )
  // Asks for a retry only while the last attempt has failed, so a link that was already made isn't
  // requested again.
  useReconnection(!!link.error, link.execute)
  return link.result
}

/**
 * The texts end in a dot because they go into the middle of a key: "inviteWithUrl." +
 * "rewardsActive." + "title". The help values are names of links in the app's dynamic config.
 */
const rewards = {
  [InviteRewardsType.NFT]: {
    texts: 'rewardsActive.',
    message: 'inviteWithRewards',
    help: 'inviteRewardsNftsLearnMore',
  },
  [InviteRewardsType.CUSD]: {
    texts: 'rewardsActiveCUSD.',
    message: 'inviteWithRewardsCUSD',
    help: 'inviteRewardsStableTokenLearnMore',
  },
  [InviteRewardsType.NONE]: undefined,
} as const

/** What an invitation says depends on the reward that it earns. */
export function useInvite(
  plainMessage: 'inviteWithUrl.share' | 'inviteModal.shareMessage',
  onShared: (result: ShareResult) => void
) {
  const { t } = useTranslation()
  const link = useShareUrl()
  const type = useSelector(inviteRewardsTypeSelector)
  // A type may be set while rewards aren't active. The reward is then undefined, and the plain
  // message and texts are used, without a help link.
  const reward = useSelector(inviteRewardsActiveSelector) ? rewards[type] : undefined
  const { links } = useDynamicConfigParams(DynamicConfigs[StatsigDynamicConfigs.APP_CONFIG])

  // The link is passed under two names, so a message may use either placeholder.
  const { execute } = useAsyncCallback(
    () => share.text(t(reward?.message ?? plainMessage, { link, shareUrl: link })),
    {
      onSuccess(result) {
        // Only a copy is confirmed with a message here, but onShared hears of every result.
        if (result.action === 'copied') Logger.showMessage(t('inviteCopied'))
        onShared(result)
      },
      onError: (error) => Logger.error('invite/useInvite', 'Could not share the invitation', error),
    }
  )
  return {
    /** Stands between a screen's name and "title" or "body" in the keys of its texts. */
    variant: reward?.texts ?? ('' as const),
    helpLink: reward && links[reward.help],
    disabled: !link,
    onShareInvite: execute,
  }
}
