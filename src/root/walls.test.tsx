// An error is planted in every screen with its header, in every sheet and in a tab, one after the other.
import { act, fireEvent, screen, waitFor } from '@testing-library/react'
import { type ReactElement, useRef } from 'react'
import { PincodeType } from 'src/account/types'
import BottomSheet from 'src/components/BottomSheet'
import type { BottomSheetHandle } from 'src/components/BottomSheetBase'
import Button from 'src/components/Button'
import { navigate } from 'src/navigator/NavigationService'
import { Screens } from 'src/navigator/Screens'
import NavigatorWrapper from 'src/root/NavigatorWrapper'
import { mainScreens, modalAnimatedScreens, nativeBottomSheets } from 'src/root/screenList'
import { press } from 'testing/byTestId'
import { draw } from 'testing/draw'
import { untilScreen } from 'testing/drawScreen'

let mockBroken: Screens | undefined
function Planted() {
  if (mockBroken) throw new Error('Planted')
  return null
}
const mockScreen = () => <Planted />
mockScreen.navigationOptions = { headerRight: () => <Planted /> }
jest.mock('src/navigator/screenLoader', () => {
  const actual = jest.requireActual('src/navigator/screenLoader')
  const screen = (name: Screens, load: () => Promise<unknown>) =>
    actual.screen(name, async () => (name === mockBroken ? { default: mockScreen } : load()))
  return { ...actual, screen, tabOrSheet: screen }
})

beforeEach(() => jest.spyOn(console, 'error').mockImplementation(() => {}))

const untilSound = () => waitFor(() => expect(screen.queryByText('Oops!')).toBeNull())

test('a screen or sheet that fails says so, and can be left for the others', async () => {
  await draw(<NavigatorWrapper />, {
    state: {
      account: { acceptedTerms: true, pincodeType: PincodeType.CustomPin },
      i18n: { language: 'en-US' },
      identity: { hasSeenVerificationNux: true },
      web3: { account: `0x${'1'.repeat(40)}` },
    },
  })
  await untilScreen(Screens.TabHome)

  const names = [mainScreens, modalAnimatedScreens, nativeBottomSheets]
    .flatMap((group) => group({ Screen: 'div' }) as ReactElement<{ name: Screens }>[])
    .map(({ props }) => props.name)
    .filter((name) => name !== Screens.TabNavigator)
  for (const name of names) {
    mockBroken = name
    await act(async () => navigate(name as Screens.Profile))
    await untilScreen(name)
    fireEvent.click(await screen.findByText('Dismiss'))
    await untilScreen(Screens.TabHome)
    await untilSound()
  }

  mockBroken = Screens.TabDiscover
  await press('Tab/Discover')
  await screen.findByText('Oops!')
  await press('Tab/Wallet')
  await untilScreen(Screens.TabWallet)
  mockBroken = undefined
  await press('Tab/Discover')
  await untilScreen(Screens.TabDiscover)
  await untilSound()
})

function ScreenWithSheet() {
  const sheet = useRef<BottomSheetHandle>(null)
  return (
    <>
      <Button text="Open" onPress={() => sheet.current?.snapToIndex(0)} />
      <BottomSheet forwardedRef={sheet} testId="Sheet">
        <Planted />
      </BottomSheet>
    </>
  )
}

test("a screen's own sheet fails without the screen, and is drawn anew when it opens", async () => {
  mockBroken = Screens.Profile
  await draw(<ScreenWithSheet />)
  fireEvent.click(screen.getByText('Open'))
  fireEvent.click(await screen.findByText('Dismiss'))
  mockBroken = undefined
  const reopen = () => {
    fireEvent.click(screen.getByText('Open'))
    expect(screen.queryByText('Oops!')).toBeNull()
  }
  await waitFor(reopen, { interval: 400 }) // a button takes no second press so soon
})
