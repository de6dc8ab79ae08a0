// How much room a text takes: React Native's rules on both platforms, with the widths of the app's font.
import { readFileSync } from 'node:fs'
import { type Font, parse } from 'opentype.js'
import { isAndroid } from './link'
import type { Props, Size, View } from './types'
import { WINDOW } from './window'

const FACES: Record<string, string> = {
  'Inter-Regular': '400Regular',
  'Inter-Medium': '500Medium',
  'Inter-SemiBold': '600SemiBold',
  'Inter-Bold': '700Bold',
}
const DEFAULT_SIZE = 14
/** What stays together on a line. Scripts that don't part their words may be broken anywhere. */
const WORD =
  /\n|[\p{Script=Han}\p{Script=Thai}]\p{M}*\p{P}*[^\S\n]*|[^\s\p{Script=Han}\p{Script=Thai}-]*-*[^\S\n]*/gu
/** What a text hands on to those within it. */
const INHERITED = [
  'fontFamily',
  'fontSize',
  'letterSpacing',
  'lineHeight',
  'textTransform',
  'allowFontScaling',
  'maxFontSizeMultiplier',
]

const fonts = new Map<string, Font>()
function fontOf(family: string) {
  if (!fonts.has(family)) {
    const face = FACES[family] ?? FACES['Inter-Regular']
    const file = `node_modules/@expo-google-fonts/inter/${face}/Inter_${face}.ttf`
    fonts.set(family, parse(new Uint8Array(readFileSync(file)).buffer, { lowMemory: true }))
  }
  return fonts.get(family)!
}

const widths = new Map<string, number>()
/** In sizes of the font. */
function widthOfWord(family: string, word: string) {
  const key = `${family} ${word}`
  if (!widths.has(key)) widths.set(key, fontOf(family).getAdvanceWidth(word, 1))
  return widths.get(key)!
}

/** Characters of one style, or a view among them. */
interface Run {
  text: string
  family: string
  size: number
  spacing: number
  lineHeight?: number
  view?: Size
}

function runOf(text: string, style: Props): Run {
  const { fontFamily, fontSize = DEFAULT_SIZE, letterSpacing = 0, lineHeight } = style
  const { allowFontScaling, maxFontSizeMultiplier: largest } = style
  const scale = allowFontScaling === false ? 1 : WINDOW.fontScale
  const capped = largest && largest >= 1 ? Math.min(scale, largest) : scale
  return {
    text: style.textTransform === 'uppercase' ? text.toUpperCase() : text,
    family: fontFamily ?? 'Inter-Regular',
    size: fontSize * capped,
    // Android caps the letters alone; iOS doesn't stretch the space between them.
    spacing: letterSpacing * (isAndroid ? scale : 1),
    lineHeight: lineHeight && lineHeight * (isAndroid ? scale : capped),
  }
}

function runsOf(view: View, outer: Props = {}): Run[] {
  const own = INHERITED.filter((name) => view.props[name] != null)
  const style = { ...outer, ...Object.fromEntries(own.map((name) => [name, view.props[name]])) }
  return view.children.flatMap((child) => {
    if (child.kind === 'RCTRawText') return runOf(child.props.text ?? '', style)
    if (/^RCT(Virtual)?Text$/.test(child.kind)) return runsOf(child, style)
    const { width, height } = child.props
    return { ...runOf('\uFFFC', style), view: { width: Number(width), height: Number(height) } }
  })
}

function widthOf({ text, family, size, spacing, view }: Run) {
  if (view) return view.width
  const words = text.match(/\S+|\s+/g) ?? []
  const sizes = words.reduce((sum, word) => sum + widthOfWord(family, word), 0)
  return sizes * size + text.length * spacing
}

function heightOf({ family, size, lineHeight, view }: Run) {
  const { ascender, descender, unitsPerEm } = fontOf(family)
  return view?.height ?? lineHeight ?? ((ascender - descender) / unitsPerEm) * size
}

/** Android leaves room for the font's highest and lowest letters, unless the style sets the line's height. */
function paddingOf({ family, size, lineHeight, view }: Run) {
  if (!isAndroid || lineHeight || view) return 0
  const { ascender, descender, unitsPerEm, tables } = fontOf(family)
  return ((tables.head!.yMax - ascender + descender - tables.head!.yMin) / unitsPerEm) * size
}

/** A text's lines, each of them in its runs and without the spaces that end it. */
function linesOf(runs: Run[], limit: number) {
  const text = runs.map((run) => run.text).join('')
  function between(from: number, end: number) {
    const to = from + text.slice(from, end).trimEnd().length
    let start = 0
    return runs.flatMap((run) => {
      const part = run.text.slice(Math.max(0, from - start), Math.max(0, to - start))
      start += run.text.length
      return part ? { ...run, text: part } : []
    })
  }
  const fits = (from: number, to: number) => sumOf(between(from, to), widthOf) <= limit + 0.01

  const lines: Run[][] = []
  let from = 0
  let to = 0
  function endLine() {
    lines.push(between(from, to))
    from = to
  }
  for (const { 0: word, index } of text.matchAll(WORD)) {
    const end = index + word.length
    if (to > from && !fits(from, end)) endLine()
    // A word that is too long for a line of its own is broken.
    while (!fits(from, end)) {
      for (to = from + 1; fits(from, to + 1); ) to++
      endLine()
    }
    to = end
    if (word === '\n') endLine()
  }
  endLine()
  return lines
}

const sumOf = <Item>(items: Item[], measure: (item: Item) => number) =>
  items.reduce((sum, item) => sum + measure(item), 0)
const toPixel = (length: number) => Math.ceil(length * WINDOW.scale - 0.01) / WINDOW.scale

function sizeOf(runs: Run[], limit: number, maxLines = 0): Size {
  const all = linesOf(runs, limit)
  const lines = all.slice(0, maxLines || undefined)
  const isCut = lines.length < all.length
  const width = isCut ? limit : Math.max(...lines.map((line) => sumOf(line, widthOf)))
  const height = sumOf(lines, (line) =>
    Math.max(...(line.length > 0 ? line : runs.slice(0, 1)).map(heightOf))
  )
  return {
    width: toPixel(Math.min(width, limit)),
    height: toPixel(height + paddingOf(runs[0]!)),
  }
}

/** The size of a text view in a place this wide. An empty one is as high as a letter. */
export function sizeOfText(view: View, limit: number) {
  const runs = runsOf(view).filter((run) => run.text)
  return sizeOf(runs.length > 0 ? runs : [runOf('I', view.props)], limit, view.props.numberOfLines)
}

export function sizeOfField({ props }: View, limit: number) {
  const text = props.text || props.placeholder || 'I'
  return sizeOf([runOf(text, props)], limit, props.multiline ? 0 : 1)
}
