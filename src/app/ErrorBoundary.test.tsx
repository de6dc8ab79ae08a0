/*
 * Draws a component that always throws inside `ErrorBoundary` and checks what takes its place.
 */
import { screen } from '@testing-library/react'
import ErrorBoundary from 'src/app/ErrorBoundary'
import { splashScreen } from 'src/platform/splashScreen'
import { draw } from 'testing/draw'

function Broken(): never {
  // The braces look like a placeholder of the translations, so this shows that the message isn't
  // filled in or emptied on its way to the screen.
  throw new Error('No value for {{amount}}')
}

test('a first screen that fails gives way to its error, word for word, and not to the splash screen', async () => {
  jest.spyOn(console, 'error').mockImplementation(() => {})
  const hide = jest.spyOn(splashScreen, 'hide')
  await draw(
    <ErrorBoundary>
      <Broken />
    </ErrorBoundary>
  )
  expect(screen.getByText(/^No value for {{amount}} in/)).toBeTruthy()
  expect(screen.getByText('Restart App')).toBeTruthy()
  expect(hide).toHaveBeenCalled()
})
