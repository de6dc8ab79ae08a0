import type { NativeStackScreenProps } from '@react-navigation/native-stack'
import { Image } from 'expo-image'
import { useEffect } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet } from 'react-native'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { PointsEvents } from 'src/analytics/Events'
import { BtnTypes } from 'src/components/Button'
import ScreenLayout from 'src/components/ScreenLayout'
import { pointsIllustration } from 'src/images/Images'
import { headerWithBackButton } from 'src/navigator/headers/presets'
import { replace } from 'src/navigator/NavigationService'
import { Screens } from 'src/navigator/Screens'
import type { StackParamList } from 'src/navigator/types'
import Notice from 'src/points/Notice'
import { pointsIntroDismissed } from 'src/points/slice'
import { useDispatch } from 'src/store/hooks'

type Props = NativeStackScreenProps<StackParamList, Screens.PointsIntro>

export default function PointsIntro({ navigation }: Props) {
  const { t } = useTranslation()
  const dispatch = useDispatch()

  useEffect(
    () =>
      navigation.addListener('beforeRemove', () => {
        AppAnalytics.track(PointsEvents.points_intro_back)
      }),
    [navigation]
  )
  const dismiss = () => {
    AppAnalytics.track(PointsEvents.points_intro_dismiss)
    dispatch(pointsIntroDismissed())
    replace(Screens.PointsHome)
  }

  return (
    <ScreenLayout>
      <Notice
        picture={<Image source={pointsIllustration} style={styles.picture} accessibilityLabel="" />}
        title={t('points.intro.title')}
        description={t('points.intro.description')}
        button={{
          text: t('points.intro.cta'),
          onPress: dismiss,
          type: BtnTypes.PRIMARY,
          testID: 'PointsIntro/Start',
        }}
      />
    </ScreenLayout>
  )
}

PointsIntro.navigationOptions = headerWithBackButton

const styles = StyleSheet.create({
  picture: { width: 240, height: 200 },
})
