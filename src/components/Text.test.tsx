import { render, screen } from '@testing-library/react'
import Text from 'src/components/Text'

test('a text has the typeface and is black; one within another has no look of its own', () => {
  render(
    <Text>
      around <Text>within</Text>
    </Text>
  )
  const [around, within] = ['around', 'within'].map((words) =>
    getComputedStyle(screen.getByText(words))
  )
  expect(around!.fontFamily).toMatch(/^Inter-Regular/)
  expect(around!.color).toBe('rgb(46, 51, 56)')
  expect(within!.fontFamily + within!.color).toBe('')
})
