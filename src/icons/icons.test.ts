import { readdirSync } from 'node:fs'
import { render, screen } from '@testing-library/react'
import { type ComponentType, createElement } from 'react'
import { PixelRatio } from 'react-native'
import BackChevron from 'src/icons/BackChevron'
import CheckBox from 'src/icons/CheckBox'
import DownArrowIcon from 'src/icons/DownArrowIcon'
import InfoIcon from 'src/icons/InfoIcon'
import RadioButton from 'src/icons/RadioButton'
import LogoHeart from 'src/images/LogoHeart'
import { Colors } from 'src/styles/colors'

const drawn = <P extends object>(icon: ComponentType<P>, props: P) =>
  render(createElement(icon, props)).container

/** Its own width and height, and the colours in the order in which they are painted. */
const look = (container: HTMLElement) => ({
  size: ['width', 'height'].map((side) =>
    Number(container.querySelector('svg')?.getAttribute(side))
  ),
  colors: [...container.querySelectorAll('circle')].map(
    (shape) => shape.getAttribute('stroke') ?? shape.getAttribute('fill')
  ),
})

afterEach(() => jest.restoreAllMocks())

test('every drawing of the gallery draws something, whatever sizes and colours it is given', () => {
  for (const folder of [
    'icons',
    'icons/biometry',
    'icons/navigator',
    'icons/quick-actions',
    'images',
  ]) {
    for (const file of readdirSync(`src/${folder}`).filter((name) => name.endsWith('.tsx'))) {
      const Drawing = require(`src/${folder}/${file}`).default
      const { container, unmount } = render(
        createElement(Drawing, { height: 32, width: 32, size: 32, color: Colors.black })
      )
      const shapes = container.querySelectorAll('path, circle, rect')
      if (file !== 'CircledIcon.tsx') {
        expect([file, shapes.length]).not.toEqual([file, 0])
      }
      unmount()
    }
  }
})

test.each([
  [1, 16, 16, 16],
  [1.5, 24, 24, 24],
  [2, 32, 24, 28],
  [3, 38, 24, 28],
])(
  'at font scale %s, icons that follow the font stop at their bounds',
  (scale, free, bound, info) => {
    jest.spyOn(PixelRatio, 'getFontScale').mockReturnValue(scale)
    expect(look(drawn(DownArrowIcon, {})).size).toEqual([free, free])
    expect(look(drawn(DownArrowIcon, { height: 24 })).size).toEqual([bound, bound])
    expect(look(drawn(InfoIcon, {})).size).toEqual([info, info])
    expect(look(drawn(InfoIcon, { scaledSize: 40 })).size).toEqual([40, 40])
  }
)

test.each([
  [{}, [Colors.accent, Colors.accent]],
  [{ selected: false }, [Colors.gray3]],
  [{ disabled: true }, [Colors.gray2]],
  [{ selected: false, disabled: true }, [Colors.gray2]],
])('a radio button with %j', (props, colors) => {
  expect(look(drawn(RadioButton, props)).colors).toEqual(colors)
})

test('a check box says whether it is checked, by its colour and to a test', () => {
  drawn(CheckBox, { testID: 'Terms', checked: true })
  drawn(CheckBox, { testID: 'Terms' })
  const color = (id: string) => screen.getByTestId(id).querySelector('path')?.getAttribute('fill')
  expect(color('Terms/checked')).toBe(Colors.accent)
  expect(color('Terms/unchecked')).toBe(Colors.gray3)
})

test('the back chevron is half as wide as high, and callers can read its defaults', () => {
  expect(look(drawn(BackChevron, { height: 12 })).size).toEqual([6, 12])
  expect(BackChevron.defaultProps).toEqual({ height: 16, color: Colors.black })
})

test('a recoloured heart keeps its opacities, its base and its white mark', () => {
  const stops = (container: HTMLElement, attribute: string) =>
    [...container.querySelectorAll('stop')].map((stop) => stop.getAttribute(attribute))
  const plain = drawn(LogoHeart, {})
  const black = drawn(LogoHeart, { color: Colors.black })
  expect(new Set(stops(black, 'stop-color'))).toEqual(new Set([Colors.black]))
  expect(new Set(stops(plain, 'stop-color')).size).toBeGreaterThan(10)
  expect(stops(black, 'stop-opacity')).toEqual(stops(plain, 'stop-opacity'))
  expect(black.querySelector('rect')?.getAttribute('fill')).toBe('#35d07f')
  expect(black.querySelector('svg > path')?.getAttribute('fill')).toBe('#fff')
})
