import { act, fireEvent, waitFor } from '@testing-library/react'
import { Screens } from 'src/navigator/Screens'
import { requestPincodeInput } from 'src/pincode/requestPincodeInput'
import { drawScreen, untilScreen } from 'testing/drawScreen'

test('a page opens other sites, but none while the PIN pad lies over it', async () => {
  const opened = jest.spyOn(window, 'open').mockReturnValue(null)
  await drawScreen(Screens.WebViewScreen, { uri: 'https://shop.example/' }, { state: {} })
  const frame = await waitFor(() => document.querySelector('iframe') ?? Promise.reject())
  const goTo = (url: string) => {
    const data = { bridge: 'mayLoad', url }
    const { contentWindow: source } = frame
    fireEvent(window, new MessageEvent('message', { source, origin: 'https://shop.example', data }))
  }
  goTo('http://partner.example/')
  expect(opened).toHaveBeenCalledTimes(1)

  act(() => void requestPincodeInput().catch(() => {}))
  await untilScreen(Screens.PincodeEnter)
  goTo('http://thief.example/pin')
  expect(opened).toHaveBeenCalledTimes(1)
})
