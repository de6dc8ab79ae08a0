import { useTranslation } from 'react-i18next'
import IconWithNetworkBadge from 'src/components/connected/IconWithNetworkBadge'
import CircledIcon from 'src/icons/CircledIcon'
import { ImageErrorIcon } from 'src/icons/ImageErrorIcon'
import NftReceivedIcon from 'src/images/NftReceivedIcon'
import NftSentIcon from 'src/images/NftSentIcon'
import { navigate } from 'src/navigator/NavigationService'
import { Screens } from 'src/navigator/Screens'
import NftMedia from 'src/nfts/NftMedia'
import { NftMediaType, NftOrigin } from 'src/nfts/types'
import { Colors } from 'src/styles/colors'
import FeedRow from 'src/transactions/feed/rows/FeedRow'
import { trackSelection } from 'src/transactions/feed/rows/openDetails'
import type { OfKind } from 'src/transactions/feed/types'
import type { Nft } from 'src/transactions/types'
import { TokenTransactionTypeV2 } from 'src/transactions/types'

export default function NftFeedItem({
  transaction,
}: {
  transaction: OfKind<'NFT_SENT' | 'NFT_RECEIVED'>
}) {
  const { t } = useTranslation()
  const { networkId, type } = transaction
  const nfts = transaction.nfts ?? []
  const isReceived = type === TokenTransactionTypeV2.NftReceived
  const badge = isReceived ? <NftReceivedIcon /> : <NftSentIcon />

  const open = () => {
    navigate(Screens.NftsInfoCarousel, { nfts, networkId })
    trackSelection(transaction)
  }

  return (
    <FeedRow
      name="NftFeedItem"
      title={isReceived ? t('receivedNft') : t('sentNft')}
      onPress={open}
      image={
        <IconWithNetworkBadge networkId={networkId}>
          {nfts[0]?.metadata?.image ? <Picture nft={nfts[0]} /> : badge}
        </IconWithNetworkBadge>
      }
    />
  )
}

function Picture({ nft }: { nft: Nft }) {
  return (
    <NftMedia
      nft={nft}
      mediaType={NftMediaType.Image}
      origin={NftOrigin.TransactionFeed}
      width={40}
      height={40}
      borderRadius={20}
      ErrorComponent={
        <CircledIcon radius={40} backgroundColor={Colors.gray2}>
          <ImageErrorIcon size={30} testID="NftFeedItem/NftErrorIcon" />
        </CircledIcon>
      }
      testID="NftFeedItem/NftIcon"
    />
  )
}
