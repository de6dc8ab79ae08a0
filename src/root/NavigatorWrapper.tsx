import { BottomSheetModalProvider } from '@gorhom/bottom-sheet'
import {
  NavigationContainer,
  type NavigationState,
  type PartialState,
} from '@react-navigation/native'
import { useEffect, useMemo, useRef } from 'react'
import ShakeForSupport from 'src/account/support/ShakeForSupport'
import AlertBanner from 'src/alert/AlertBanner'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { activeScreenChanged } from 'src/app/actions'
import { getAppLocked } from 'src/app/selectors'
import { onDemand } from 'src/components/onDemand'
import Wall from 'src/components/Wall'
import { useDeepLinks } from 'src/deepLinks/useDeepLinks'
import JumpstartClaimStatusToasts from 'src/jumpstart/claim/JumpstartClaimStatusToasts'
import Cover from 'src/navigator/Cover'
import DoubleTapShield from 'src/navigator/DoubleTapShield'
import {
  logUntakenRequest,
  navigateClearingStack,
  navigateHome,
  navigationRef,
  navigatorIsReadyRef,
  whenNavigatorIsReady,
} from 'src/navigator/NavigationService'
import { navigationTheme } from 'src/navigator/navigationTheme'
import { Screens } from 'src/navigator/Screens'
import { userInSanctionedCountrySelector } from 'src/networkInfo/selectors'
import { appInfo } from 'src/platform/appInfo'
import { backButton } from 'src/platform/backButton'
import { errorReporting } from 'src/platform/errorReporting'
import HooksPreviewModeBanner from 'src/positions/preview/HooksPreviewModeBanner'
import RootStackScreen from 'src/root/Navigator'
import { sentryRoutingInstrumentation } from 'src/sentry/Sentry'
import { DynamicConfigs } from 'src/statsig/constants'
import { useDynamicConfigParams } from 'src/statsig/hooks'
import { StatsigDynamicConfigs } from 'src/statsig/types'
import { useDispatch, useSelector } from 'src/store/hooks'
import { Logger } from 'src/utils/Logger'
import { useBackHandler } from 'src/utils/useBackHandler'
import { isVersionBelowMinimum } from 'src/utils/versions'

const UpgradeScreen = onDemand(
  (): typeof import('src/app/UpgradeScreen').default => require('src/app/UpgradeScreen').default
)
const PincodeLock = onDemand(
  (): typeof import('src/pincode/PincodeLock').default => require('src/pincode/PincodeLock').default
)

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
  const dispatch = useDispatch()
  const isLocked = useSelector(getAppLocked)
  const isInSanctionedCountry = useSelector(userInSanctionedCountrySelector)
  const { minRequiredVersion } = useDynamicConfigParams(
    DynamicConfigs[StatsigDynamicConfigs.APP_CONFIG]
  )
  // Not for speed: the log gets one line for each new minimum.
  const needsUpgrade = useMemo(() => isBelowMinimum(minRequiredVersion), [minRequiredVersion])
  const isCovered = needsUpgrade || isLocked
  const activeScreen = useRef<Screens | undefined>(undefined)
  useDeepLinks()

  useEffect(() => {
    const state = navigationRef.current?.getRootState()
    if (state) activeScreen.current = getActiveRouteName(state)
    return () => {
      navigatorIsReadyRef.current = false
    }
  }, [])

  useEffect(() => {
    if (!isInSanctionedCountry) return
    void whenNavigatorIsReady().then(() =>
      navigateClearingStack(Screens.SanctionedCountryErrorScreen)
    )
  }, [isInSanctionedCountry])

  // The oldest handler of all, so the screens' own are asked first.
  useBackHandler(() => {
    if (!navigationRef.canGoBack()) return false
    // This screen's own handler may still be loading, and the onboarding's steps below it are done for good.
    if (navigationRef.getCurrentRoute()?.name === Screens.ChooseYourAdventure) navigateHome()
    else navigationRef.goBack()
    return true
  })
  // This handler is the newest when the cover comes, so nothing under the cover gets the press.
  useBackHandler(() => {
    if (isCovered) backButton.exitApp()
    return isCovered
  }, [isCovered])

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
      onUnhandledAction={logUntakenRequest}
      // Requests may come from anywhere, also while a sheet or a modal screen has the focus.
      navigationInChildEnabled
      documentTitle={{ enabled: false }}
    >
      <Cover
        cover={needsUpgrade ? <UpgradeScreen /> : isLocked ? <PincodeLock /> : null}
        above={
          <>
            <Wall>
              <AlertBanner />
            </Wall>
            <Wall>
              <ShakeForSupport />
            </Wall>
            <Wall>
              <JumpstartClaimStatusToasts />
            </Wall>
          </>
        }
      >
        <BottomSheetModalProvider>
          <RootStackScreen />
        </BottomSheetModalProvider>
        <Wall>
          <HooksPreviewModeBanner />
        </Wall>
        <DoubleTapShield />
      </Cover>
    </NavigationContainer>
  )
}
