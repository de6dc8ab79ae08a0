/*
 * Draws a sideways strip of thumbnails to choose an NFT from. It keeps no state: a tap goes to the
 * parent through onChoose, and the highlight moves once the parent passes the new NFT back as
 * `shown`.
 */
import { ScrollView, StyleSheet } from 'react-native'
import { SHOWS_SIDEWAYS_BAR } from 'src/components/sidewaysBar'
import Touchable from 'src/components/Touchable'
import ImageErrorIcon from 'src/icons/ImageErrorIcon'
import NftMedia from 'src/nfts/NftMedia'
import { NftMediaType, NftOrigin } from 'src/nfts/types'
import { nftKey } from 'src/nfts/utils'
import { Colors } from 'src/styles/colors'
import { iconHitslop, Spacing } from 'src/styles/styles'
import type { Nft } from 'src/transactions/types'

interface Props {
  /**
   * Their keys from nftKey have to differ, as React tells the thumbnails apart by them.
   */
  nfts: Nft[]
  /**
   * Compared by key, so it need not be the same object as the one in the list.
   */
  shown: Nft
  /**
   * Also called for a tap on the NFT that is already shown.
   */
  onChoose: (nft: Nft) => void
}

export default function NftImageCarousel({ nfts, shown, onChoose }: Props) {
  return (
    <ScrollView
      horizontal
      showsHorizontalScrollIndicator={SHOWS_SIDEWAYS_BAR}
      contentContainerStyle={styles.strip}
      testID="NftsInfoCarousel/NftImageCarousel"
    >
      {nfts.map((nft) => {
        const isActive = nftKey(nft) === nftKey(shown)
        // The picture is asked for at 40 by 40 in either state. An inactive thumbnail is only 32
        // by 32, and its hidden overflow cuts off what stands out, so choosing one changes the
        // frame and not the size of the picture.
        return (
          <Touchable
            key={nftKey(nft)}
            onPress={() => onChoose(nft)}
            hitSlop={iconHitslop}
            accessibilityLabel={nft.metadata?.name || nft.tokenId}
            style={[styles.thumbnail, !isActive && styles.inactive]}
            testID={`NftsInfoCarousel/NftThumbnail/${nftKey(nft)}`}
          >
            <NftMedia
              nft={nft}
              mediaType={NftMediaType.Image}
              origin={NftOrigin.NftsInfoCarouselThumbnail}
              width={40}
              height={40}
              borderRadius={8}
              ErrorComponent={
                <ImageErrorIcon
                  size={isActive ? 24 : 20}
                  testID="NftsInfoCarousel/ImageErrorIcon"
                />
              }
              testID="NftsInfoCarousel/ThumbnailImage"
            />
          </Touchable>
        )
      })}
    </ScrollView>
  )
}

/**
 * Growing lets the strip fill a wide screen, so a few thumbnails stand in the middle; many make it
 * wider than the screen, and it scrolls. The inactive style comes last in the thumbnail's list, so
 * its 32 wins over the 40.
 */
const styles = StyleSheet.create({
  strip: {
    flexGrow: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: Spacing.Smallest8,
    paddingTop: Spacing.Regular16,
    paddingHorizontal: Spacing.Regular16,
  },
  thumbnail: {
    width: 40,
    height: 40,
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
    borderRadius: 8,
    backgroundColor: Colors.gray2,
  },
  inactive: { width: 32, height: 32, opacity: 0.5 },
})
