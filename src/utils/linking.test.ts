import { Linking } from 'react-native'
import { navigateToURI } from 'src/utils/linking'

test.each([
  ['https://a.example/?next=javascript:1', true],
  ['mailto:help@a.example', true],
  ['javascript:alert(1)', false],
  ['\u0001 JaVa\tScRi\npt:alert(1)', false],
  ['data:text/html,<script>alert(1)</script>', false],
  ['blob:https://a.example/1', false],
  ['file:///data/data/wallet/state.json', false],
])('%j is opened: %s', (uri, isOpened) => {
  const openURL = jest.spyOn(Linking, 'openURL').mockReset().mockResolvedValue(true)
  navigateToURI(uri)
  expect(openURL.mock.calls).toEqual(isOpened ? [[uri]] : [])
})
