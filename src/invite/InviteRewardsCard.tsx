/*
 * Draws a banner about the reward for inviting, with a picture beside a title and a body. The
 * reward's type from the store picks the texts, and without a reward nothing is drawn.
 */
import { useTranslation } from 'react-i18next'
import { Image, StyleSheet, View } from 'react-native'
import Card from 'src/components/Card'
import Text from 'src/components/Text'
import Trans from 'src/i18n/Trans'
import { notificationInvite } from 'src/images/Images'
import { inviteRewardsTypeSelector } from 'src/send/selectors'
import { InviteRewardsType } from 'src/send/types'
import { useSelector } from 'src/store/hooks'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'

export default function InviteRewardsCard() {
  const { t } = useTranslation()
  // The type alone decides here, whereas useInvite also asks inviteRewardsActiveSelector before it
  // promises a reward.
  const type = useSelector(inviteRewardsTypeSelector)
  if (type === InviteRewardsType.NONE) return null
  // Each name is the start of two keys: CUSD leads to "inviteRewardsBannerCUSD.title" and
  // "inviteRewardsBannerCUSD.body", and the other type that gets this far, NFT, to the plain
  // banner.
  const texts = type === InviteRewardsType.CUSD ? 'inviteRewardsBannerCUSD' : 'inviteRewardsBanner'
  return (
    <View style={styles.container} testID="InviteRewardsCardContainer">
      <Card rounded style={styles.card} testID="InviteRewardsCard">
        <Image
          source={notificationInvite}
          style={styles.picture}
          resizeMode="contain"
          aria-hidden
        />
        <View style={styles.texts}>
          <Text style={styles.title}>{t(`${texts}.title`)}</Text>
          <Text style={styles.body}>
            <Trans i18nKey={`${texts}.body`}>
              <Text />
            </Trans>
          </Text>
        </View>
      </Card>
    </View>
  )
}

/**
 * The picture keeps its 48 by 48, and flex gives the texts the rest of the row, so long ones wrap
 * instead of running out of the card.
 */
const styles = StyleSheet.create({
  container: { paddingHorizontal: Spacing.Thick24, paddingVertical: Spacing.Smallest8 },
  card: { flexDirection: 'row', alignItems: 'center', gap: Spacing.Regular16 },
  picture: { width: 48, height: 48 },
  texts: { flex: 1 },
  title: typeScale.labelSemiBoldSmall,
  body: { ...typeScale.bodyXSmall, color: Colors.gray4 },
})
