import type { ReactElement } from 'react'
import { Screens } from 'src/navigator/Screens'
import { mainScreens, modalAnimatedScreens, nativeBottomSheets } from 'src/root/screenList'
import { tabScreens } from 'src/root/tabScreens'

const inNoList = [
  // The navigators name these themselves.
  Screens.Main,
  Screens.MainModal,
  Screens.QRCode,
  Screens.QRScanner,
  // Screens of earlier versions.
  Screens.ConsumerIncentivesHomeScreen,
  Screens.FiatExchangeCurrency,
  Screens.TokenDetailsMoreActions,
]

// The types let any code go to any of the names, and a button to a forgotten screen would be dead.
test('every route has its screen in one navigator', () => {
  const registered = [mainScreens, modalAnimatedScreens, nativeBottomSheets, tabScreens]
    .flatMap((group) => group({ Screen: 'div' }) as ReactElement<{ name: string }>[])
    .map(({ props }) => props.name)
  expect([...registered, ...inNoList].sort()).toEqual(Object.values(Screens).sort())
})
