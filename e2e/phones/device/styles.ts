// Hands a view's style to React Native's own layout engine.
import type { Node } from 'yoga-layout/load'
import { node } from './link'
import type { Props } from './types'

const { yoga } = node
type Setter = (target: Node, value: never) => void

const lowerFirst = (name: string) => name.slice(0, 1).toLowerCase() + name.slice(1)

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

const setters: Record<string, Setter> = {
  gap: (target, gap) => target.setGap(yoga.GUTTER_ALL, gap),
  rowGap: (target, gap) => target.setGap(yoga.GUTTER_ROW, gap),
  columnGap: (target, gap) => target.setGap(yoga.GUTTER_COLUMN, gap),
}
for (const [side, edge] of Object.entries(EDGES)) {
  setters[`margin${side}`] = (target, length) => target.setMargin(edge, length)
  setters[`padding${side}`] = (target, length) => target.setPadding(edge, length)
  setters[`border${side}Width`] = (target, length) => target.setBorder(edge, length)
  setters[PLACES.includes(side) ? lowerFirst(side) : `inset${side}`] = (target, length) =>
    target.setPosition(edge, length)
}

const NUMBERS = [
  ...(['Width', 'Height', 'MinWidth', 'MinHeight', 'MaxWidth', 'MaxHeight'] as const),
  ...(['Flex', 'FlexGrow', 'FlexShrink', 'FlexBasis', 'AspectRatio'] as const),
]
for (const name of NUMBERS) {
  setters[lowerFirst(name)] = (target, value) => target[`set${name}`](value)
}

/** Styles whose values are words, such as "flex-start", each with the engine's group of these words. */
const WORDS = {
  alignContent: ['ALIGN', 'setAlignContent'],
  alignItems: ['ALIGN', 'setAlignItems'],
  alignSelf: ['ALIGN', 'setAlignSelf'],
  display: ['DISPLAY', 'setDisplay'],
  flexDirection: ['FLEX_DIRECTION', 'setFlexDirection'],
  flexWrap: ['WRAP', 'setFlexWrap'],
  justifyContent: ['JUSTIFY', 'setJustifyContent'],
  overflow: ['OVERFLOW', 'setOverflow'],
  position: ['POSITION_TYPE', 'setPositionType'],
} as const
for (const [name, [group, method]] of Object.entries(WORDS)) {
  setters[name] = (target, value: string) => {
    const word = value === 'nowrap' ? 'no_wrap' : value.replaceAll('-', '_')
    target[method](Reflect.get(yoga, `${group}_${word.toUpperCase()}`) as never)
  }
}

export function applyStyle(target: Node, props: Props) {
  for (const name in props) {
    if (props[name] != null) setters[name]?.(target, props[name] as never)
  }
}

/** Whether a change of it moves or resizes views. */
export const isLaidOutBy = (name: string) => name in setters
