import { BottomSheetModalProvider } from '@gorhom/bottom-sheet'
import {
  NavigationContainer,
  type NavigationState,
  type PartialState,
} from '@react-navigation/native'
import { useEffect, useEffectEvent, useMemo, useRef } from 'react'
import ShakeForSupport from 'src/account/ShakeForSupport'
import AlertBanner from 'src/alert/AlertBanner'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { activeScreenChanged } from 'src/app/actions'
import { getAppLocked } from 'src/app/selectors'
import UpgradeScreen from 'src/app/UpgradeScreen'
import Cover from 'src/navigator/Cover'
import {
  navigateClearingStack,
  navigationRef,
  navigatorIsReadyRef,
} from 'src/navigator/NavigationService'
import RootStackScreen from 'src/navigator/Navigator'
import { navigationTheme } from 'src/navigator/navigationTheme'
import { Screens } from 'src/navigator/Screens'
import { userInSanctionedCountrySelector } from 'src/networkInfo/selectors'
import PincodeLock from 'src/pincode/PincodeLock'
import { appInfo } from 'src/platform/appInfo'
import { backButton } from 'src/platform/backButton'
import { errorReporting } from 'src/platform/errorReporting'
import { sentryRoutingInstrumentation } from 'src/sentry/Sentry'
import { getDynamicConfigParams } from 'src/statsig'
import { DynamicConfigs } from 'src/statsig/constants'
import { StatsigDynamicConfigs } from 'src/statsig/types'
import { useDispatch, useSelector } from 'src/store/hooks'
import { Logger } from 'src/utils/Logger'
import { isVersionBelowMinimum } from 'src/utils/versions'

const TAG = 'NavigatorWrapper'

/** The name of the screen that shows, however deep its navigator lies. */
export function getActiveRouteName(
  state: NavigationState | PartialState<NavigationState>
): Screens {
  const route = state.routes[state.index ?? 0]!
  return route.state ? getActiveRouteName(route.state) : (route.name as Screens)
}

function isBelowMinimum(minRequiredVersion: string): boolean {
  if (!minRequiredVersion) return false
  Logger.info(
    TAG,
    `Current version: ${appInfo.version}. Required min version: ${minRequiredVersion}`
  )
  return isVersionBelowMinimum(appInfo.version, minRequiredVersion)
}

/** The navigators, what covers them, and the layers that stay above. */
export default function NavigatorWrapper() {
  'use no memo' // the remote minimum is read anew with every drawing
  const dispatch = useDispatch()
  const isLocked = useSelector(getAppLocked)
  const isInSanctionedCountry = useSelector(userInSanctionedCountrySelector)
  const { minRequiredVersion } = getDynamicConfigParams(
    DynamicConfigs[StatsigDynamicConfigs.APP_CONFIG]
  )
  // Not for speed: the log gets one line for each new minimum.
  const needsUpgrade = useMemo(() => isBelowMinimum(minRequiredVersion), [minRequiredVersion])
  const activeScreen = useRef<Screens | undefined>(undefined)

  useEffect(() => {
    const state = navigationRef.current?.getRootState()
    if (state) activeScreen.current = getActiveRouteName(state)
    return () => {
      navigatorIsReadyRef.current = false
    }
  }, [])

  useEffect(() => {
    if (isInSanctionedCountry) navigateClearingStack(Screens.SanctionedCountryErrorScreen)
  }, [isInSanctionedCountry])

  // The oldest handler of all, so the screens' own are asked first.
  const handleBack = useEffectEvent(() => {
    if (needsUpgrade || isLocked) {
      backButton.exitApp()
      return true
    }
    if (!navigationRef.canGoBack()) return false
    navigationRef.goBack()
    return true
  })
  useEffect(() => {
    const subscription = backButton.addHandler(() => handleBack())
    return () => subscription.remove()
  }, [])

  const handleStateChange = (state: NavigationState | undefined) => {
    if (!state) return
    const previousScreen = activeScreen.current
    const currentScreen = getActiveRouteName(state)
    activeScreen.current = currentScreen
    if (currentScreen === previousScreen) return
    AppAnalytics.page(currentScreen, { previousScreen, currentScreen })
    dispatch(activeScreenChanged(currentScreen))
    errorReporting.addBreadcrumb({
      category: 'navigation',
      level: 'info',
      message: `Navigated to ${currentScreen}`,
    })
  }

  return (
    <NavigationContainer
      ref={navigationRef}
      theme={navigationTheme}
      onReady={() => sentryRoutingInstrumentation.registerNavigationContainer(navigationRef)}
      onStateChange={handleStateChange}
      // Requests may come from anywhere, also while a sheet or a modal screen has the focus.
      navigationInChildEnabled
      documentTitle={{ enabled: false }}
    >
      <Cover
        cover={needsUpgrade ? <UpgradeScreen /> : isLocked ? <PincodeLock /> : null}
        above={
          <>
            <AlertBanner />
            <ShakeForSupport />
          </>
        }
      >
        <BottomSheetModalProvider>
          <RootStackScreen />
        </BottomSheetModalProvider>
      </Cover>
    </NavigationContainer>
  )
}
