import { Image } from 'expo-image'
import { useTranslation } from 'react-i18next'
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { DappExplorerEvents } from 'src/analytics/Events'
import Text from 'src/components/Text'
import Touchable from 'src/components/Touchable'
import { dappProperties } from 'src/dapps/dappProperties'
import { favoriteDappIdsSelector } from 'src/dapps/selectors'
import { favoriteDapp, unfavoriteDapp } from 'src/dapps/slice'
import { type Dapp, DappSection } from 'src/dapps/types'
import EmptyStar from 'src/icons/StarOutline'
import FilledStar from 'src/images/Star'
import { vibrateSuccess } from 'src/platform/haptics'
import { useDispatch, useSelector } from 'src/store/hooks'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'

interface Props {
  dapp: Dapp
  onPressDapp: () => void
  /** Not called when a dapp ceases to be a favourite. */
  onFavoriteDapp?: (dapp: Dapp) => void
  /** The star only tells of a favourite. */
  disableFavoriting?: boolean
  showBorder?: boolean
  cardStyle?: StyleProp<ViewStyle>
  cardContentContainerStyle?: StyleProp<ViewStyle>
}

export default function DappCard({
  dapp,
  onPressDapp,
  onFavoriteDapp,
  disableFavoriting = false,
  showBorder = false,
  cardStyle,
  cardContentContainerStyle,
}: Props) {
  const { t } = useTranslation()
  const dispatch = useDispatch()
  const isFavorite = useSelector((state) => favoriteDappIdsSelector(state).includes(dapp.id))

  const onPressFavorite = () => {
    const properties = dappProperties(dapp, DappSection.All)
    if (isFavorite) {
      AppAnalytics.track(DappExplorerEvents.dapp_unfavorite, properties)
      dispatch(unfavoriteDapp({ dappId: dapp.id }))
    } else {
      AppAnalytics.track(DappExplorerEvents.dapp_favorite, properties)
      dispatch(favoriteDapp({ dappId: dapp.id }))
      onFavoriteDapp?.(dapp)
    }
    vibrateSuccess()
  }

  // The star stands beside the row's button: screen readers don't find one button inside another.
  return (
    <View style={[styles.card, showBorder && styles.border, cardStyle]} testID="DappCard">
      <Touchable
        onPress={() => onPressDapp()}
        borderRadius={styles.card.borderRadius}
        style={[styles.row, cardContentContainerStyle]}
        testID={`Dapp/${dapp.id}`}
      >
        <Image source={dapp.iconUrl || null} style={styles.icon} accessibilityLabel="" />
        <View style={styles.texts}>
          <Text style={styles.name}>{dapp.name}</Text>
          <Text style={styles.description}>{dapp.description}</Text>
        </View>
      </Touchable>
      {disableFavoriting ? (
        isFavorite && (
          <View aria-hidden testID={`Dapp/Favorite/${dapp.id}`}>
            <FilledStar />
          </View>
        )
      ) : (
        <Touchable
          onPress={onPressFavorite}
          hitSlop={starHitSlop}
          borderless
          style={styles.star}
          accessibilityLabel={`${t('dappsScreen.favoriteDapps')}: ${dapp.name}`}
          accessibilityState={{ selected: isFavorite }}
          testID={`Dapp/Favorite/${dapp.id}`}
        >
          {isFavorite ? <FilledStar /> : <EmptyStar />}
        </Touchable>
      )}
    </View>
  )
}

const starHitSlop = { top: 20, right: 20, bottom: 20, left: 20 }

const styles = StyleSheet.create({
  name: typeScale.labelSemiBoldSmall,
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    borderRadius: 8,
    backgroundColor: Colors.white,
  },
  border: { borderWidth: 1, borderColor: Colors.gray2 },
  row: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.Regular16,
    paddingVertical: Spacing.Regular16,
    paddingLeft: Spacing.Regular16,
    paddingRight: Spacing.Tiny4,
  },
  icon: { width: 40, height: 40, borderRadius: 10, backgroundColor: Colors.gray1 },
  texts: { flex: 1 },
  description: { ...typeScale.bodyXSmall, color: Colors.gray4 },
  star: { marginRight: Spacing.Regular16 },
})
