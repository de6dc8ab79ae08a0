import type { NativeStackNavigationOptions } from '@react-navigation/native-stack'
import type { ReactElement } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { AdventureCardName } from 'src/account/types'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { OnboardingEvents } from 'src/analytics/Events'
import Card from 'src/components/Card'
import DevSkipButton from 'src/components/connected/DevSkipButton'
import ScreenLayout from 'src/components/ScreenLayout'
import Text from 'src/components/Text'
import TextButton from 'src/components/TextButton'
import Touchable from 'src/components/Touchable'
import { FiatExchangeFlow } from 'src/fiatExchanges/types'
import EarnCoins from 'src/icons/EarnCoins'
import PlusIcon from 'src/icons/PlusIcon'
import ProfilePlus from 'src/icons/ProfilePlus'
import LogoHeart from 'src/images/LogoHeart'
import { nuxNavigationOptionsNoBackButton } from 'src/navigator/headers/presets'
import {
  navigate,
  navigateClearingStack,
  navigateHome,
  navigateHomeAndThenToScreen,
} from 'src/navigator/NavigationService'
import { Screens } from 'src/navigator/Screens'
import { textLength } from 'src/platform/textScaling'
import { useSelector } from 'src/store/hooks'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { Shadow, Spacing } from 'src/styles/styles'
import { shuffle } from 'src/utils/shuffle'
import { useBackHandler } from 'src/utils/useBackHandler'
import { walletAddressSelector } from 'src/web3/selectors'

interface Adventure {
  name: AdventureCardName
  text: string
  icon: ReactElement
  open: () => void
}

/** The last screen of onboarding: what the user can do first. */
export default function ChooseYourAdventure() {
  const { t } = useTranslation()
  const address = useSelector(walletAddressSelector)

  const adventures: Adventure[] = [
    {
      name: AdventureCardName.Add,
      text: t('chooseYourAdventure.options.add'),
      icon: <PlusIcon />,
      open: openCashIn,
    },
    {
      name: AdventureCardName.Earn,
      text: t('chooseYourAdventure.options.earn'),
      icon: <EarnCoins color={Colors.black} />,
      open: () => navigateHomeAndThenToScreen(Screens.EarnInfoScreen),
    },
    {
      name: AdventureCardName.Profile,
      text: t('chooseYourAdventure.options.profile'),
      icon: <ProfilePlus />,
      open: () => navigateHomeAndThenToScreen(Screens.Profile),
    },
    {
      name: AdventureCardName.LearnPoints,
      text: t('chooseYourAdventure.options.learnPoints'),
      icon: <LogoHeart size={24} color={Colors.black} />,
      open: () => navigateHomeAndThenToScreen(Screens.PointsIntro),
    },
  ]
  // Every wallet has an order of its own, so that no card has the best place with all of them.
  const cardOrder = shuffle(
    adventures.map(({ name }) => name),
    address ?? '0x0'
  )
  const cards = cardOrder.map((name) => adventures.find((adventure) => adventure.name === name)!)

  const choose = ({ name, open }: Adventure, index: number) => {
    AppAnalytics.track(OnboardingEvents.cya_button_press, {
      position: index + 1,
      cardName: name,
      cardOrder,
    })
    open()
  }

  // The steps before this one are done for good.
  useBackHandler(() => {
    navigateHome()
    return true
  })

  const skip = () => {
    AppAnalytics.track(OnboardingEvents.cya_later, { cardOrder })
    navigateHome()
  }

  return (
    <ScreenLayout
      isUnderHeader
      contentStyle={styles.content}
      footer={
        <TextButton onPress={skip} containerStyle={styles.later} testID="ChooseYourAdventure/Later">
          {t('chooseYourAdventure.later')}
        </TextButton>
      }
    >
      <DevSkipButton nextScreen={Screens.PincodeSet} />
      <Text style={styles.title} accessibilityRole="header">
        {t('chooseYourAdventure.header')}
      </Text>
      <Text style={styles.subtitle}>{t('chooseYourAdventure.subtitle')}</Text>
      {cards.map((adventure, index) => (
        <AdventureCard
          key={adventure.name}
          text={adventure.text}
          icon={adventure.icon}
          index={index}
          onPress={() => choose(adventure, index)}
        />
      ))}
    </ScreenLayout>
  )
}

ChooseYourAdventure.navigationOptions = {
  ...nuxNavigationOptionsNoBackButton,
  gestureEnabled: false,
} satisfies NativeStackNavigationOptions

/** A sheet opens over what shows, so the home tab has to be there first. */
function openCashIn() {
  navigateClearingStack(Screens.TabNavigator, { initialScreen: Screens.TabHome })
  navigate(Screens.FiatExchangeCurrencyBottomSheet, { flow: FiatExchangeFlow.CashIn })
}

interface CardProps {
  text: string
  icon: ReactElement
  /** The card's place, from 0. */
  index: number
  onPress: () => void
}

function AdventureCard({ text, icon, index, onPress }: CardProps) {
  return (
    <Card rounded shadow={Shadow.BarShadow} style={styles.card}>
      <Touchable
        onPress={onPress}
        borderRadius={8}
        style={styles.cardContent}
        testID={`AdventureCard/${index}/${text}`}
      >
        <View style={styles.icon}>{icon}</View>
        <Text style={styles.cardText}>{text}</Text>
      </Touchable>
    </Card>
  )
}

const styles = StyleSheet.create({
  content: { paddingHorizontal: Spacing.Thick24, paddingTop: Spacing.Thick24 },
  title: { ...typeScale.titleMedium, textAlign: 'center' },
  subtitle: {
    ...typeScale.bodyMedium,
    textAlign: 'center',
    marginTop: Spacing.Smallest8,
    marginBottom: Spacing.Thick24,
  },
  card: { padding: 0, marginBottom: Spacing.Regular16 },
  cardContent: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    gap: Spacing.Regular16,
    padding: Spacing.Regular16,
  },
  icon: {
    width: 32,
    height: 32,
    borderRadius: 16,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: Colors.successLight,
  },
  cardText: { ...typeScale.labelSemiBoldMedium, flexGrow: 1, flexBasis: textLength(112) },
  later: { alignSelf: 'center' },
})
