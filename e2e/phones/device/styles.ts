// Hands a view's style to React Native's own layout engine.
import type { Node } from 'yoga-layout/load'
import { node } from './link'
import type { Props } from './types'

const { yoga } = node

/** The engine's name for one of a style's words, such as "flex-start". */
const wordOf = (group: string) => (word: string) =>
  Reflect.get(yoga, `${group}_${word.replaceAll('-', '_').toUpperCase()}`)

const LENGTHS = ['Width', 'Height', 'MinWidth', 'MinHeight', 'MaxWidth', 'MaxHeight'] as const
const NUMBERS = ['Flex', 'FlexGrow', 'FlexShrink', 'FlexBasis', 'AspectRatio'] as const
const WORDS = {
  AlignContent: wordOf('ALIGN'),
  AlignItems: wordOf('ALIGN'),
  AlignSelf: wordOf('ALIGN'),
  Display: wordOf('DISPLAY'),
  FlexDirection: wordOf('FLEX_DIRECTION'),
  FlexWrap: (word: string) => wordOf('WRAP')(word === 'nowrap' ? 'no-wrap' : word),
  JustifyContent: wordOf('JUSTIFY'),
  Overflow: wordOf('OVERFLOW'),
  PositionType: wordOf('POSITION_TYPE'),
}
const GAPS = { gap: yoga.GUTTER_ALL, rowGap: yoga.GUTTER_ROW, columnGap: yoga.GUTTER_COLUMN }

/** What the names of a style end in, such as "marginTop" and "insetInlineStart". */
const EDGES = {
  '': yoga.EDGE_ALL,
  Horizontal: yoga.EDGE_HORIZONTAL,
  Inline: yoga.EDGE_HORIZONTAL,
  Vertical: yoga.EDGE_VERTICAL,
  Block: yoga.EDGE_VERTICAL,
  Left: yoga.EDGE_LEFT,
  Right: yoga.EDGE_RIGHT,
  Start: yoga.EDGE_START,
  InlineStart: yoga.EDGE_START,
  End: yoga.EDGE_END,
  InlineEnd: yoga.EDGE_END,
  Top: yoga.EDGE_TOP,
  BlockStart: yoga.EDGE_TOP,
  Bottom: yoga.EDGE_BOTTOM,
  BlockEnd: yoga.EDGE_BOTTOM,
}

/** These name a place by themselves, without "inset". */
const PLACES = ['Left', 'Right', 'Start', 'End', 'Top', 'Bottom']

const lowerFirst = (name: string) => name.slice(0, 1).toLowerCase() + name.slice(1)

export function applyStyle(target: Node, props: Props) {
  for (const name of [...LENGTHS, ...NUMBERS]) {
    const value = props[lowerFirst(name)]
    if (value != null) target[`set${name}`](value)
  }
  for (const [name, toWord] of Object.entries(WORDS)) {
    const value = props[name === 'PositionType' ? 'position' : lowerFirst(name)]
    if (value != null) target[`set${name as keyof typeof WORDS}`](toWord(value) as never)
  }
  for (const [name, gutter] of Object.entries(GAPS)) {
    if (props[name] != null) target.setGap(gutter, props[name])
  }
  for (const [side, edge] of Object.entries(EDGES)) {
    const margin = props[`margin${side}`]
    const padding = props[`padding${side}`]
    const border = props[`border${side}Width`]
    const place = props[PLACES.includes(side) ? lowerFirst(side) : `inset${side}`]
    if (margin != null) target.setMargin(edge, margin)
    if (padding != null) target.setPadding(edge, padding)
    if (border != null) target.setBorder(edge, border)
    if (place != null) target.setPosition(edge, place)
  }
}
