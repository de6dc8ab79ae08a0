import { render, screen } from '@testing-library/react'
import App from 'src/root/App'

jest.mock('src/app/saga', () => ({
  ...jest.requireActual('src/app/saga'),
  appInit() {
    throw new Error('out of order')
  },
}))

test('when the workflows cannot start, the user is told', async () => {
  jest.spyOn(console, 'error').mockImplementation(() => {})
  render(<App />)
  expect(await screen.findByText('appInitFailed')).toBeTruthy()
})
