import { useEffect, useRef, useState } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { HomeEvents } from 'src/analytics/Events'
import BottomSheetBase from 'src/components/BottomSheetBase'
import BottomSheetScrollView from 'src/components/BottomSheetScrollView'
import Button, { BtnSizes } from 'src/components/Button'
import ConfettiCelebration from 'src/components/ConfettiCelebration'
import Text from 'src/components/Text'
import { nftCelebrationDisplayed } from 'src/home/actions'
import { useCampaignSheet } from 'src/home/celebration/useCampaignSheet'
import ImageErrorIcon from 'src/icons/ImageErrorIcon'
import NftMedia from 'src/nfts/NftMedia'
import { NftMediaType, NftOrigin } from 'src/nfts/types'
import { vibrateSuccess } from 'src/platform/haptics'
import { useDispatch } from 'src/store/hooks'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'

/** Congratulates on the campaign's NFT: a sheet, and confetti when it closes. */
export default function NftCelebration() {
  const { t } = useTranslation()
  const dispatch = useDispatch()
  const { sheet, nft } = useCampaignSheet()
  const [confettiSince, setConfettiSince] = useState<number>()
  const isFinished = useRef(false)

  // The confetti also ends when the user goes on to something else, and counts as seen then, too.
  useEffect(() => {
    if (!confettiSince) return
    return () => {
      AppAnalytics.track(HomeEvents.nft_celebration_animation_displayed, {
        userInterrupted: !isFinished.current,
        durationInSeconds: Math.round((Date.now() - confettiSince) / 1000),
      })
      dispatch(nftCelebrationDisplayed())
    }
  }, [confettiSince, dispatch])
  if (!nft) return null

  const startConfetti = () => {
    const { networkId, contractAddress } = nft
    AppAnalytics.track(HomeEvents.nft_celebration_displayed, { networkId, contractAddress })
    vibrateSuccess()
    setConfettiSince(Date.now())
  }

  const stopConfetti = () => setConfettiSince(undefined)
  const finish = () => {
    isFinished.current = true
    stopConfetti()
  }

  const title = t('nftCelebration.bottomSheet.title')
  return (
    <>
      <BottomSheetBase forwardedRef={sheet} onClose={startConfetti} accessibilityLabel={title}>
        <BottomSheetScrollView>
          <View style={styles.picture}>
            <NftMedia
              nft={nft}
              mediaType={NftMediaType.Image}
              origin={NftOrigin.NftCelebration}
              shouldAutoScaleHeight
              ErrorComponent={<ImageErrorIcon />}
              testID="NftMedia"
            />
          </View>
          <Text accessibilityRole="header" style={styles.title}>
            {title}
          </Text>
          <Text style={styles.description}>{t('nftCelebration.bottomSheet.description')}</Text>
          <Button
            text={t('nftCelebration.bottomSheet.cta')}
            size={BtnSizes.FULL}
            onPress={() => sheet.current?.close()}
          />
        </BottomSheetScrollView>
      </BottomSheetBase>
      <ConfettiCelebration
        showAnimation={!!confettiSince}
        title={t('nftCelebration.notification.title')}
        description={t('nftCelebration.notification.description', {
          rewardName: nft.metadata?.name ?? '',
        })}
        onAnimationFinish={finish}
        onDismiss={stopConfetti}
      />
    </>
  )
}

const styles = StyleSheet.create({
  title: { ...typeScale.titleSmall, color: Colors.black },
  picture: {
    aspectRatio: 1.45,
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
    borderRadius: 16,
    marginBottom: Spacing.Thick24,
  },
  description: {
    ...typeScale.bodySmall,
    color: Colors.black,
    marginTop: Spacing.Smallest8,
    marginBottom: Spacing.Thick24,
  },
})
