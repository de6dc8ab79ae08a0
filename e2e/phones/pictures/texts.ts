import type { Platform } from '../bundles'
import { type Css, colourOf, element, numberOf, SIDES, textNode } from './markup'
import type { Sight } from './types'

type Props = Sight['props']

const WEIGHTS: Record<string, string> = {
  Regular: '400',
  Medium: '500',
  SemiBold: '600',
  Bold: '700',
}

export interface TextSize {
  platform: Platform
  /** How much larger than usual the phone's owner has the texts. */
  fontScale: number
}

export function fontOf(props: Props, { platform, fontScale }: TextSize): Css {
  const { allowFontScaling, maxFontSizeMultiplier: largest } = props
  const scale = allowFontScaling === false ? 1 : fontScale
  const capped = Math.min(scale, Number(largest) || Infinity)
  const isAndroid = platform === 'android' // which caps the letters alone
  const times = (length: unknown, factor: number) =>
    typeof length === 'number' ? length * factor : undefined
  return {
    'font-weight': WEIGHTS[String(props.fontFamily).split('-')[1] ?? ''],
    'font-size': times(props.fontSize, capped),
    'line-height': times(props.lineHeight, isAndroid ? scale : capped),
    'letter-spacing': times(props.letterSpacing, isAndroid ? scale : 1),
    color: colourOf(props.color),
    'text-decoration': props.textDecorationLine as string,
    'text-transform': props.textTransform as string,
  }
}

function paddingOf(props: Props): Css {
  const sides = SIDES.map((side) => {
    const axis = side === 'Top' || side === 'Bottom' ? 'Vertical' : 'Horizontal'
    const padding = props[`padding${side}`] ?? props[`padding${axis}`] ?? props.padding
    return [`padding-${side.toLowerCase()}`, padding]
  })
  return { 'box-sizing': 'border-box', ...Object.fromEntries(sides) }
}

function wordsOf({ kind, props, children }: Sight, size: TextSize): string {
  if (kind === 'RCTRawText') return textNode(props.text)
  const css =
    kind === 'RCTVirtualText'
      ? fontOf(props, size)
      : // A view among the words.
        { display: 'inline-block', width: numberOf(props.width), height: numberOf(props.height) }
  return element('span', { css }, ...wordsIn({ props, children }, size))
}

/** A text that doesn't grow keeps those within it from growing. */
const wordsIn = ({ props, children }: Pick<Sight, 'props' | 'children'>, size: TextSize) =>
  children.map((child) =>
    wordsOf(child, props.allowFontScaling === false ? { ...size, fontScale: 1 } : size)
  )

function cutAfter(lines: number): Css {
  if (!lines) return {}
  // A clamped text ends at a word, and phones fill their only line.
  if (lines === 1) return { overflow: 'hidden', 'white-space': 'pre', 'text-overflow': 'ellipsis' }
  return {
    display: '-webkit-box',
    overflow: 'hidden',
    '-webkit-box-orient': 'vertical',
    '-webkit-line-clamp': String(lines),
  }
}

export function paragraphOf({ props, frame, children }: Sight, size: TextSize) {
  const css: Css = {
    ...fontOf(props, size),
    ...paddingOf(props),
    // The engine has broken the lines. A hair more keeps the browser from breaking one earlier.
    width: frame.width + 0.5,
    'text-align': props.textAlign as string,
    'white-space': 'pre-wrap',
    'overflow-wrap': 'anywhere',
    ...cutAfter(Number(props.numberOfLines)),
  }
  return element('div', { css }, ...wordsIn({ props, children }, size))
}

export function fieldOf({ props, frame }: Sight, size: TextSize) {
  const text = props.text || props.value || props.defaultValue
  const css: Css = {
    ...fontOf(props, size),
    ...paddingOf(props),
    width: frame.width,
    height: frame.height,
    display: 'flex',
    'align-items': props.multiline ? 'flex-start' : 'center',
    'justify-content': { center: 'center', right: 'flex-end' }[String(props.textAlign)],
    'white-space': props.multiline ? 'pre-wrap' : 'pre',
    overflow: 'hidden',
    ...(!text && { color: colourOf(props.placeholderTextColor) ?? '#999' }),
  }
  const shown = props.secureTextEntry && text ? '•'.repeat(String(text).length) : text
  return element('div', { css }, textNode(shown || props.placeholder || ''))
}
