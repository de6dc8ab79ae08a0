import { BottomSheetModalProvider } from '@gorhom/bottom-sheet'
import { NavigationContainer } from '@react-navigation/native'
import { createNativeStackNavigator } from '@react-navigation/native-stack'
import { act, fireEvent, screen, waitFor } from '@testing-library/react'
import AlertBanner from 'src/alert/AlertBanner'
import type { Tab } from 'src/app/routes'
import { createBottomSheetNavigator } from 'src/navigator/createBottomSheetNavigator'
import { noHeader } from 'src/navigator/headers/presets'
import { findNavigator, navigationRef, navigatorIsReadyRef } from 'src/navigator/NavigationService'
import { Screens } from 'src/navigator/Screens'
import { loadScreen } from 'src/navigator/screenLoader'
import type { StackParamList } from 'src/navigator/types'
import { mainScreenOptions } from 'src/root/Navigator'
import { mainScreens, modalAnimatedScreens, nativeBottomSheets } from 'src/root/screenList'
import { type DrawOptions, draw } from 'testing/draw'

/** The empty screen under the one that is drawn: where going back leads. */
export const START = 'Start'

const RootStack = createBottomSheetNavigator()
const ModalStack = createNativeStackNavigator()
const MainStack = createNativeStackNavigator()

const Empty = () => null
const Main = () => (
  <MainStack.Navigator screenOptions={mainScreenOptions}>
    <MainStack.Screen name={START} component={Empty} options={noHeader} />
    {mainScreens(MainStack)}
  </MainStack.Navigator>
)
const Modals = () => (
  <ModalStack.Navigator>
    <ModalStack.Screen name={Screens.Main} component={Main} options={noHeader} />
    {modalAnimatedScreens(ModalStack)}
  </ModalStack.Navigator>
)

afterEach(() => {
  navigatorIsReadyRef.current = false
})

/** Draws the app's three navigators, with all its screens and its alerts, and opens none. */
export async function drawNavigator(options?: DrawOptions) {
  const drawn = await draw(
    <NavigationContainer ref={navigationRef} navigationInChildEnabled>
      <BottomSheetModalProvider>
        <RootStack.Navigator>
          <RootStack.Screen name={Screens.MainModal} component={Modals} />
          {nativeBottomSheets(RootStack)}
        </RootStack.Navigator>
      </BottomSheetModalProvider>
      <AlertBanner />
    </NavigationContainer>,
    options
  )
  await untilScreen(START)
  navigatorIsReadyRef.current = true
  return drawn
}

type Params<Name extends Screens> = undefined extends StackParamList[Name]
  ? [params?: StackParamList[Name], options?: DrawOptions]
  : [params: StackParamList[Name], options?: DrawOptions]

/**
 * Opens a screen as the app does: with its header, and with every screen that it leads to. A tab comes
 * with `Screens.TabNavigator`, as its `initialScreen`.
 */
export async function drawScreen<Name extends Exclude<Screens, Tab>>(
  name: Name,
  ...[params, options]: Params<Name>
) {
  await loadScreen(name)
  const drawn = await drawNavigator(options)
  if (!findNavigator(({ routeNames }) => routeNames.includes(name))) {
    throw new Error(`No navigator has ${name}. Does a screens.ts list it?`)
  }
  await act(async () => navigationRef.dispatch({ type: 'NAVIGATE', payload: { name, params } }))
  return drawn
}

/** Waits until this screen is on top, and gives its parameters. */
export const untilScreen = <Name extends Screens>(name: Name | typeof START) =>
  waitFor(() => {
    const route = navigationRef.getCurrentRoute()
    expect(route?.name).toBe(name)
    return route?.params as StackParamList[Name]
  })

/** Taps the digits on the PIN pad, once there is one. */
export async function typePin(pin: string) {
  for (const digit of pin) {
    fireEvent.click((await screen.findAllByTestId(`digit${digit}`)).at(-1)!)
  }
}
