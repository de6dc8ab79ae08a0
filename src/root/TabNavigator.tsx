import {
  type BottomTabNavigationOptions,
  createBottomTabNavigator,
} from '@react-navigation/bottom-tabs'
import { PlatformPressable } from '@react-navigation/elements'
import { useNavigationState } from '@react-navigation/native'
import type { NativeStackScreenProps } from '@react-navigation/native-stack'
import type { ComponentType, PropsWithChildren } from 'react'
import { useTranslation } from 'react-i18next'
import { type ColorValue, StyleSheet, useWindowDimensions } from 'react-native'
import type { Tab } from 'src/app/routes'
import Wall from 'src/components/Wall'
import TabHeaderButtons from 'src/home/TabHeaderButtons'
import NavigatorDiscover from 'src/icons/navigator/Discover'
import NavigatorHome from 'src/icons/navigator/Home'
import NavigatorWallet from 'src/icons/navigator/Wallet'
import { noHeader, tabHeader } from 'src/navigator/headers/presets'
import { Screens } from 'src/navigator/Screens'
import type { StackParamList } from 'src/navigator/types'
import { useTabBarHeight } from 'src/navigator/useTabBarHeight'
import { limitText } from 'src/platform/textScaling'
import { aroundScreen } from 'src/root/aroundScreen'
import OfflineNotice, { useIsOffline } from 'src/root/OfflineNotice'
import { tabScreens } from 'src/root/tabScreens'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'

const Tabs = createBottomTabNavigator<StackParamList>()

// In the browser its style alone keeps it from growing.
const label = { allowFontScaling: false, style: typeScale.labelSemiBoldSmall }

/** In a narrower window a title in the middle would run into the three buttons. */
const ROOM_FOR_CENTRED_TITLE = 390

type Props = NativeStackScreenProps<StackParamList, Screens.TabNavigator>

/** The three places of a finished wallet. */
export default function TabNavigator({ route }: Props) {
  const { t } = useTranslation()
  const { width } = useWindowDimensions()
  const barHeight = useTabBarHeight()
  const isOffline = useIsOffline()

  const look = (
    label: string,
    Icon: ComponentType<{ color: ColorValue; size: number }>,
    testID: string
  ): BottomTabNavigationOptions => ({
    tabBarLabel: label,
    tabBarIcon: ({ color, size }) => <Icon color={color} size={size} />,
    tabBarButtonTestID: testID,
  })
  const tabs: Record<Tab, BottomTabNavigationOptions> = {
    [Screens.TabWallet]: look(
      t('bottomTabsNavigator.wallet.tabName'),
      NavigatorWallet,
      'Tab/Wallet'
    ),
    [Screens.TabHome]: {
      ...look(t('bottomTabsNavigator.home.tabName'), NavigatorHome, 'Tab/Home'),
      // The home tab starts much of the app's work, so it is made whichever tab shows first.
      lazy: false,
      freezeOnBlur: false,
    },
    [Screens.TabDiscover]: look(
      t('bottomTabsNavigator.discover.tabName'),
      NavigatorDiscover,
      'Tab/Discover'
    ),
  }

  const initialTab = route.params?.initialScreen ?? Screens.TabHome
  return (
    <Tabs.Navigator
      // Back leads to this one, which needn't be the first to show.
      initialRouteName={Screens.TabHome}
      backBehavior="initialRoute"
      UNSTABLE_router={({ getRehydratedState }) => ({
        getInitialState: (options) =>
          getRehydratedState({ routes: [{ name: initialTab }] }, options),
      })}
      screenOptions={({ route: { name } }) => ({
        ...(tabHeader as BottomTabNavigationOptions),
        headerRight: () => (
          <Wall>
            <TabHeaderButtons />
          </Wall>
        ),
        headerTitleAlign: width < ROOM_FOR_CENTRED_TITLE ? 'left' : 'center',
        headerTitleAllowFontScaling: false,
        tabBarActiveTintColor: Colors.black,
        tabBarInactiveTintColor: Colors.gray3,
        tabBarLabelStyle: limitText(label).style,
        tabBarLabelPosition: 'below-icon',
        tabBarAllowFontScaling: false,
        tabBarStyle: { height: barHeight },
        tabBarButton: ({ style, ...props }) => (
          <PlatformPressable {...props} style={[style, styles.tab]} />
        ),
        ...tabs[name as Tab],
      })}
      screenLayout={({ route: { name }, navigation, children }) => (
        <>
          {isOffline && <OfflineNotice />}
          {aroundScreen({
            navigation,
            children:
              name === Screens.TabDiscover ? <WhileChosen>{children}</WhileChosen> : children,
          })}
        </>
      )}
    >
      {tabScreens(Tabs)}
    </Tabs.Navigator>
  )
}

TabNavigator.navigationOptions = noHeader

/** The Discover tab starts afresh on every visit. Screens over the tabs, which may be low sheets, are no end of one. */
function WhileChosen({ children }: PropsWithChildren) {
  const chosen = useNavigationState(({ routes, index }) => routes[index]?.name)
  return chosen === Screens.TabDiscover ? children : null
}

const styles = StyleSheet.create({ tab: { justifyContent: 'center' } })
