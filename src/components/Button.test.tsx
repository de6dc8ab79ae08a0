import { fireEvent, render, screen } from '@testing-library/react'
import Button, { BtnTypes } from 'src/components/Button'

test.each([
  ['a double tap acts once', [0, 100], 1],
  ['a dropped tap prolongs the burst', [0, 200, 400], 1],
  ['a tap after a pause acts again', [0, 200, 500], 2],
])('%s, although every tap redraws the button with a new handler and look', (_, times, acts) => {
  const act = jest.fn()
  const button = (type: BtnTypes) => <Button text="Next" type={type} onPress={() => act()} />
  const { rerender } = render(button(BtnTypes.SECONDARY))
  const clock = jest.spyOn(performance, 'now')
  for (const time of times) {
    clock.mockReturnValue(time)
    fireEvent.click(screen.getByRole('button'))
    rerender(button(BtnTypes.PRIMARY))
  }
  clock.mockRestore()
  expect(act).toHaveBeenCalledTimes(acts)
})
