/*
 * Shows an NFT's picture or video in a frame, with a placeholder until it has loaded, and reports
 * loads and failures to analytics. NftMedia remembers which NFT failed and draws either the
 * caller's ErrorComponent or an Attempt. Attempt looks up the address and passes a failure up,
 * which takes it off the screen. Video adds tries of its own, so Attempt hears only of the last
 * failure. Trying again means mounting anew, through a changed React key or a cleared failure.
 */
import { Image } from 'expo-image'
import { type ReactNode, useState } from 'react'
import { StyleSheet, useWindowDimensions, View } from 'react-native'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { NftEvents } from 'src/analytics/Events'
import Placeholder, { DEFAULT_HEIGHT } from 'src/nfts/Placeholder'
import { nftsLoadingSelector } from 'src/nfts/selectors'
import { NftMediaType, type NftOrigin } from 'src/nfts/types'
import { nftKey } from 'src/nfts/utils'
import type { VideoProps } from 'src/platform/LoopingVideo'
import { withOrigin } from 'src/platform/withOrigin'
import { useSelector } from 'src/store/hooks'
import type { Nft } from 'src/transactions/types'
import { Logger } from 'src/utils/Logger'
import { useOnMount } from 'src/utils/useOnMount'
import { networkConfig } from 'src/web3/networkConfig'

interface Props {
  nft: Nft
  /** An NFT without a video shows its image. */
  mediaType: `${NftMediaType}`
  origin: NftOrigin
  ErrorComponent: ReactNode
  height?: number
  width?: number
  /** As high as the media is at the window's width. */
  shouldAutoScaleHeight?: boolean
  borderRadius?: number
  testID: string
}

/** An NFT's picture or video. One that failed is tried once more with each new fetch of the NFTs. */
export default function NftMedia(props: Props) {
  const isFetching = useSelector(nftsLoadingSelector)
  // The value at the last drawing, by which the start of a fetch is told from one that goes on.
  const [wasFetching, setWasFetching] = useState(isFetching)
  // Holds a key instead of a flag, so a failure doesn't count against another NFT that the caller
  // passes later.
  const [failed, setFailed] = useState<string>()
  // Setting state while rendering makes React render again before it draws the children, so the
  // old error doesn't flash up. Only the start of a fetch clears the failure; its end leaves one
  // that has happened meanwhile.
  if (isFetching !== wasFetching) {
    setWasFetching(isFetching)
    if (isFetching) setFailed(undefined)
  }

  const key = nftKey(props.nft)
  if (failed === key) return props.ErrorComponent
  // With the key, another NFT gets a new Attempt and doesn't inherit what was loaded for the last
  // one.
  return <Attempt key={key} {...props} onFailure={() => setFailed(key)} />
}

function Attempt(props: Props & { onFailure: () => void }) {
  const { nft, mediaType, origin, shouldAutoScaleHeight, borderRadius, testID } = props
  const { tokenId, contractAddress, metadata, media } = nft
  const windowWidth = useWindowDimensions().width
  const [loaded, setLoaded] = useState<{ aspectRatio: number }>()

  // The metadata names a file by its raw address, and the media list pairs that with the gateway's
  // address. Without a match the result is undefined.
  const gatewayOf = (url?: string) => media.find(({ raw }) => raw === url)?.gateway
  const imageUrl = gatewayOf(metadata?.image)
  const videoUrl = mediaType === NftMediaType.Video ? gatewayOf(metadata?.animation_url) : undefined
  const uri = videoUrl ?? imageUrl

  const report = (error?: string) =>
    AppAnalytics.track(NftEvents.nft_media_load, {
      tokenId,
      contractAddress,
      url: imageUrl,
      origin,
      error,
      mediaType,
    })
  const handleLoad = (size?: { width: number; height: number }) => {
    report()
    // A ratio of 0 means loaded, but of unknown size. The object takes the placeholder away, while
    // the 0 leaves the default height in force.
    setLoaded({ aspectRatio: size ? size.width / size.height : 0 })
  }
  const handleError = () => {
    report(metadata ? 'Failed to load media' : 'No nft metadata')
    Logger.error(
      origin,
      `ContractAddress=${contractAddress}, TokenId: ${tokenId}, Failed to load media from ${uri}`
    )
    // Comes last, since the parent then replaces this component by the ErrorComponent.
    props.onFailure()
  }

  // Without an address nothing is drawn that could fail, so the failure is reported by hand. This
  // waits for the mount, because it sets state in the parent, which a child may not do while
  // rendering.
  useOnMount(() => {
    if (!uri) handleError()
  })
  if (!uri) return null

  // A picture of 400 by 200 has the ratio 2, so a window 360 wide makes it 180 high.
  const scaledHeight = loaded?.aspectRatio ? windowWidth / loaded.aspectRatio : DEFAULT_HEIGHT
  const height = shouldAutoScaleHeight ? scaledHeight : props.height
  const shared = {
    source: withOrigin(uri, networkConfig.nftsAppUrl),
    contentFit: shouldAutoScaleHeight ? 'contain' : 'cover',
    style: styles.media,
    onError: handleError,
    testID,
  } as const

  return (
    <View style={[styles.frame, { width: props.width ?? '100%', height, borderRadius }]}>
      {!loaded && (
        <Placeholder
          testID={`${testID}/${videoUrl ? 'VideoPlaceholder' : 'ImagePlaceholder'}`}
          width={props.width}
          height={height}
          borderRadius={borderRadius}
        />
      )}
      {videoUrl ? (
        <Video {...shared} onLoad={handleLoad} />
      ) : (
        <Image
          {...shared}
          accessibilityLabel={metadata?.name}
          onLoad={({ source }) => handleLoad(source)}
        />
      )}
    </View>
  )
}

const loadPlayer = () => import('src/platform/LoopingVideo')

/** How often a video is tried before it counts as failed. */
const VIDEO_TRIES = 3

/** Few NFTs have a video, so the player loads with the first. */
function Video({ onError, ...props }: VideoProps) {
  const [player, setPlayer] = useState<Awaited<ReturnType<typeof loadPlayer>>>()
  const [tries, setTries] = useState(1)
  // A player that can't be loaded counts as a failure at once, without further tries.
  useOnMount(() => void loadPlayer().then(setPlayer, onError))
  // The number of the try is the player's React key, so raising it mounts a new player that loads
  // from the start. With three tries, the first two errors lead to tries 2 and 3, and the third
  // error goes to onError.
  const tryAgain = () => (tries < VIDEO_TRIES ? setTries(tries + 1) : onError())
  return player ? <player.default key={tries} {...props} onError={tryAgain} /> : null
}

const styles = StyleSheet.create({
  frame: { overflow: 'hidden' },
  // The size is needed beside the position, or a browser's video keeps its own.
  media: { position: 'absolute', width: '100%', height: '100%' },
})
