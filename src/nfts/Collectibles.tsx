/*
 * Draws the wallet's collectibles as rows of square tiles, and what stands in their place when
 * there are none. A tile opens the details of its NFT. NftPair works on what the caller passes,
 * while NoNfts reads the state of the fetch from the store; neither starts a fetch.
 */
import { useTranslation } from 'react-i18next'
import { StyleSheet, useWindowDimensions, View } from 'react-native'
import Text from 'src/components/Text'
import Touchable from 'src/components/Touchable'
import ImageErrorIcon from 'src/icons/ImageErrorIcon'
import { navigate } from 'src/navigator/NavigationService'
import { Screens } from 'src/navigator/Screens'
import NftMedia from 'src/nfts/NftMedia'
import NftsLoadError from 'src/nfts/NftsLoadError'
import { nftsErrorSelector, nftsLoadingSelector } from 'src/nfts/selectors'
import { NftMediaType, NftOrigin, type OwnedNft } from 'src/nfts/types'
import { nftKey } from 'src/nfts/utils'
import { useSelector } from 'src/store/hooks'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { READABLE_WIDTH, Spacing } from 'src/styles/styles'

/** A row of the wallet's grid: two tiles, or the last one alone. */
export function NftPair({ nfts }: { nfts: OwnedNft[] }) {
  // Takes three spaces off the width, at the left, between the tiles and at the right, and halves
  // the rest. With a space of 16, a window of 360 gives (360 - 48) / 2 = 156. READABLE_WIDTH caps
  // the tiles in wide windows. A lone tile gets the same side, so it doesn't fill the row.
  const side = (Math.min(useWindowDimensions().width, READABLE_WIDTH) - 3 * Spacing.Regular16) / 2
  // The network is part of the key, so equal NFT keys on two networks don't clash. The details
  // screen takes a list, hence the array of one. An empty name falls back to the token's id for
  // screen readers, as a missing one does.
  return (
    <View style={styles.row}>
      {nfts.map((nft) => (
        <Touchable
          key={`${nft.networkId} ${nftKey(nft)}`}
          onPress={() =>
            navigate(Screens.NftsInfoCarousel, { nfts: [nft], networkId: nft.networkId })
          }
          borderRadius={16}
          accessibilityLabel={nft.metadata?.name || nft.tokenId}
          style={[styles.tile, { width: side, height: side }]}
          testID="NftItem"
        >
          <NftMedia
            nft={nft}
            mediaType={NftMediaType.Image}
            origin={NftOrigin.Assets}
            width={side}
            height={side}
            borderRadius={16}
            ErrorComponent={
              <>
                <ImageErrorIcon />
                <Text numberOfLines={2} style={styles.name}>
                  {nft.metadata?.name}
                </Text>
              </>
            }
            testID="NftItem/Image"
          />
        </Touchable>
      ))}
    </View>
  )
}

export function NoNfts() {
  const { t } = useTranslation()
  const hasFailed = !!useSelector(nftsErrorSelector)
  const isLoading = useSelector(nftsLoadingSelector)
  // Goes before the check for loading, so an error in the store is shown even while a fetch is
  // running.
  if (hasFailed) return <NftsLoadError testID="Assets/NftsLoadError" />
  // Nothing is drawn during a fetch, because it isn't known yet whether there are NFTs.
  return isLoading ? null : <Text style={styles.empty}>{t('nftGallery.noNfts')}</Text>
}

/**
 * Each row brings its own space above and below. Two of them meet between rows, and 8 + 8 equals
 * the 16 between tiles.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    gap: Spacing.Regular16,
    paddingHorizontal: Spacing.Regular16,
    paddingVertical: Spacing.Smallest8,
  },
  tile: {
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 16,
    backgroundColor: Colors.gray1,
  },
  name: {
    ...typeScale.labelXSmall,
    color: Colors.gray3,
    textAlign: 'center',
    padding: Spacing.Smallest8,
  },
  empty: {
    ...typeScale.bodyMedium,
    color: Colors.gray3,
    textAlign: 'center',
    padding: Spacing.Thick24,
  },
})
