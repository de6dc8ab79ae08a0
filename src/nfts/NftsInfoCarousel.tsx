/*
 * Shows one NFT in full: its media, a strip to choose from if there are several, then name,
 * description, attributes and a link to a block explorer. The list and its network come with the
 * route. The chosen NFT is local state that the strip sets, and the rest of the screen is derived
 * from it. What the metadata lacks is left out.
 */
import { useHeaderHeight } from '@react-navigation/elements'
import type { NativeStackScreenProps } from '@react-navigation/native-stack'
import { type PropsWithChildren, useState } from 'react'
import { useTranslation } from 'react-i18next'
import { ScrollView, StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import Text from 'src/components/Text'
import Touchable from 'src/components/Touchable'
import ImageErrorIcon from 'src/icons/ImageErrorIcon'
import OpenLinkIcon from 'src/icons/OpenLinkIcon'
import { headerWithBackButton } from 'src/navigator/headers/presets'
import { navigate } from 'src/navigator/NavigationService'
import { Screens } from 'src/navigator/Screens'
import type { StackParamList } from 'src/navigator/types'
import { explorerLink } from 'src/nfts/explorer'
import NftImageCarousel from 'src/nfts/NftImageCarousel'
import NftMedia from 'src/nfts/NftMedia'
import NftsLoadError from 'src/nfts/NftsLoadError'
import { DEFAULT_HEIGHT } from 'src/nfts/Placeholder'
import { NftMediaType, NftOrigin } from 'src/nfts/types'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { readable, Spacing } from 'src/styles/styles'
import { blockExplorerUrls } from 'src/web3/blockExplorers'

type Props = NativeStackScreenProps<StackParamList, Screens.NftsInfoCarousel>

/** One NFT, or those of one transaction. */
export default function NftsInfoCarousel({ route }: Props) {
  // One network holds for the whole list: the explorer's link and its text use it for whichever
  // NFT is chosen.
  const { nfts, networkId } = route.params
  const { t } = useTranslation()
  // The header is transparent and lies over the screen, so its height is made up for by padding.
  // The inset keeps the end of the content clear of the system's bar.
  const padding = { paddingTop: useHeaderHeight(), paddingBottom: useSafeAreaInsets().bottom }
  // The first NFT is only the starting value, so route params that change later don't move the
  // choice. An empty list gives undefined.
  const [nft, setNft] = useState(nfts[0])
  // Met when the list is empty, as the strip hands over only NFTs from it. The hooks stand above
  // this return because React needs the same ones in each rendering.
  if (!nft) {
    return (
      <View style={[{ flex: 1 }, padding]}>
        <NftsLoadError testID="NftsInfoCarousel/NftsLoadErrorScreen" />
      </View>
    )
  }

  // Metadata may be missing altogether. The empty object then makes each field undefined, and
  // their sections are skipped.
  const { name, description, attributes, animation_url } = nft.metadata ?? {}
  const uri = explorerLink(nft, networkId)

  // An animation address only decides what NftMedia is asked for; it falls back to the image if
  // the media list has no such video. The double negations turn an empty text or a length of 0
  // into false, since React Native can't draw a bare text or number outside a Text. An attribute's
  // key joins trait and value, so a trait may occur twice with different values.
  return (
    <ScrollView contentContainerStyle={padding} testID="NftsInfoCarousel">
      <NftMedia
        nft={nft}
        mediaType={animation_url ? NftMediaType.Video : NftMediaType.Image}
        origin={NftOrigin.NftsInfoCarouselMain}
        shouldAutoScaleHeight
        ErrorComponent={
          <View style={styles.noMedia}>
            <ImageErrorIcon />
            <Text style={styles.label}>{t('nftInfoCarousel.nftImageLoadError')}</Text>
          </View>
        }
        testID={animation_url ? 'NftsInfoCarousel/MainVideo' : 'NftsInfoCarousel/MainImage'}
      />
      {nfts.length > 1 && <NftImageCarousel nfts={nfts} shown={nft} onChoose={setNft} />}
      <View style={styles.facts}>
        {!!name && (
          <Text accessibilityRole="header" style={styles.title}>
            {name}
          </Text>
        )}
        {!!description && (
          <Section title={t('nftInfoCarousel.description')}>
            <Text style={styles.text}>{description}</Text>
          </Section>
        )}
        {!!attributes?.length && (
          <Section title={t('nftInfoCarousel.attributes')}>
            {attributes.map(({ trait_type, value }) => (
              <View key={`${trait_type} ${value}`}>
                <Text style={styles.label}>{trait_type}</Text>
                <Text style={styles.text}>{value}</Text>
              </View>
            ))}
          </Section>
        )}
        {!!uri && (
          <Touchable
            onPress={() => navigate(Screens.WebViewScreen, { uri })}
            style={styles.explorer}
            hitSlop={hitSlop}
            testID="ViewOnExplorer"
          >
            <Text style={styles.link}>{t(blockExplorerUrls[networkId].nftLinkText)}</Text>
            <OpenLinkIcon color={Colors.successDark} />
          </Touchable>
        )}
      </View>
    </ScrollView>
  )
}

// The transparent header lets the content scroll beneath it and belongs with the padding at the
// top of the screen: change one and the other has to follow. These options stand after the spread
// and so win over the preset.
NftsInfoCarousel.navigationOptions = {
  ...headerWithBackButton,
  headerTransparent: true,
  headerStyle: { backgroundColor: 'transparent' },
  animation: 'slide_from_right' as const,
  animationDuration: 130,
}

/**
 * Draws its title whatever the children are, so the caller has to check first that there is
 * something to show. The header role lets screen readers jump from section to section.
 */
function Section({ title, children }: PropsWithChildren<{ title: string }>) {
  return (
    <View style={styles.section}>
      <Text accessibilityRole="header" style={styles.sectionTitle}>
        {title}
      </Text>
      {children}
    </View>
  )
}

/**
 * Makes the explorer's row easier to hit by 10 above and 10 below.
 */
const hitSlop = { top: 10, bottom: 10 }

/**
 * The box for failed media is as high as the placeholder that NftMedia shows while loading, so the
 * text below doesn't jump when loading fails.
 */
const styles = StyleSheet.create({
  title: typeScale.titleMedium,
  text: { ...typeScale.bodyMedium, color: Colors.black },
  sectionTitle: typeScale.labelSemiBoldLarge,
  noMedia: {
    height: DEFAULT_HEIGHT,
    alignItems: 'center',
    justifyContent: 'center',
    gap: Spacing.Regular16,
    backgroundColor: Colors.gray1,
  },
  facts: { ...readable, gap: Spacing.Thick24, padding: Spacing.Thick24 },
  section: { gap: Spacing.Smallest8 },
  label: { ...typeScale.labelSmall, color: Colors.gray3 },
  explorer: { flexDirection: 'row', alignItems: 'center', gap: Spacing.Smallest8 },
  link: { ...typeScale.labelMedium, color: Colors.successDark },
})
