// What a person would find wrong on the screen, and what no finger could do there.

import { contrast } from './colours'
import { isRoomForBar } from './edges'
import { focusedField, keyboardTop } from './keyboard'
import { layerOf } from './layout'
import { commands, isAndroid } from './link'
import { common, overlap } from './overlap'
import { see } from './place'
import { screen } from './screen'
import { canScroll } from './scroll'
import { sizeOfField, sizeOfText } from './text'
import { middleOf, touchedAt } from './touch'
import type { Frame, View } from './types'
import { INSETS, WINDOW } from './window'

type Seen = ReturnType<typeof see>[number]

/** In points. A field is as wide as the screen, and the keyboard's focus helps to find it. */
const fingerFor = (kind: string) => (isAndroid && !kind.includes('TextInput') ? 48 : 44)
const ROUNDING = 1
/** Text that is off, at a quarter of its strength, has 1.5. */
const FAINTEST = 1.2
const WHITE = 0xffffffff

interface Place {
  /** What can be brought in sight, by scrolling too. */
  reach: Frame
  /** The scroll views around it, innermost last. */
  scrollers: number[]
  /** The controls around it. */
  controls: number[]
  isOnCard: boolean
  /** What floats over the rest, such as an alert, and may cover it for a while. */
  floating?: number
  /** The screen or sheet that it belongs to. */
  layer?: number
  /** What of the window the scroll views around it leave. */
  sight: Frame
  /** How far they can still move it up. */
  rest: number
  /** Whether they can move it at all. */
  moves: boolean
  /** What is painted behind it. */
  background: unknown
}

interface Item {
  view: Seen
  place: Place
}

const textOf = ({ props, children }: Pick<Seen, 'props' | 'children'>): string =>
  props.text ?? children.map(textOf).join('')
const nameOf = (view: Seen) =>
  `"${view.props.testID ?? view.props.accessibilityLabel ?? textOf(view)}"`

function coreOf({ frame }: Seen) {
  const { x, y } = middleOf(frame)
  return { x: x - 1, y: y - 1, width: 2, height: 2 }
}

/** Whether a text has lines that don't show, or parts a word. Links, hashes and the like may. */
function cutOf({ tag, frame }: Seen) {
  const { view } = screen.mounted.get(tag)!
  // The phone makes such a text smaller until it fits.
  if (view.props.adjustsFontSizeToFit) return
  if (/^\S{20,}$/.test(textOf(view as never))) return
  const whole = { ...view, props: { ...view.props, numberOfLines: 0 } }
  if (sizeOfText(whole, frame.width).height > frame.height + ROUNDING) return 'is cut'
  const words = textOf(view as never).match(/[\p{sc=Latin}\p{sc=Cyrillic}]{4,}|\d[\d.,]+\d/gu) ?? []
  const widthOf = (text: string) =>
    sizeOfText({ ...view, children: [{ kind: 'RCTRawText', props: { text } } as View] }, Infinity)
      .width
  if (words.some((word) => widthOf(word) > frame.width + ROUNDING)) return 'parts a word'
}

/** A field scrolls, but who glances at "123" doesn't think of 1234.5. */
const cutsNumber = ({ tag, props, frame }: Seen) =>
  /^(decimal|number|phone)-pad$/.test(props.keyboardType) &&
  !!props.text &&
  sizeOfField(screen.mounted.get(tag)!.view, Infinity).width > frame.width + ROUNDING

/** Whether the largest letters that phones offer would make it more than twice as large. */
const growsTooFar = ({ allowFontScaling, maxFontSizeMultiplier }: Seen['props']) =>
  allowFontScaling !== false && !(maxFontSizeMultiplier <= 2)

/**
 * Whether a row that should break never does. The layout engine gives the only child that can both grow and
 * shrink whatever room the others leave, however little that is.
 */
function neverBreaks({ props, children }: Seen) {
  if (props.flexWrap !== 'wrap' || children.length < 2) return false
  const flexible = children.filter(({ props: { flex, flexGrow, flexShrink, position } }) => {
    return position !== 'absolute' && (flex || flexGrow || flexShrink)
  })
  return (
    flexible.length === 1 && flexible[0]!.props.flexGrow > 0 && flexible[0]!.props.flexShrink > 0
  )
}

/** The app's own look of what leads on, as wide as the screen. */
const leadsOn = ({ frame, props }: Seen) =>
  props.borderRadius === PILL && !!props.backgroundColor && frame.width > WINDOW.width / 2
const PILL = 100

const isMet = ({ tag, frame }: Seen) => touchedAt(middleOf(frame)).some((each) => each.tag === tag)

/**
 * What no finger meets while one types: the buttons of the screen with the field, or what has come up over it and
 * lies under the keyboard.
 */
function hiddenWhileTyping(controls: Item[], placeOf: Map<number, Place>) {
  const field = keyboardTop() < WINDOW.height ? focusedField() : undefined
  const typed = controls.find(({ view }) => view.tag === field?.tag)
  if (!typed) return []
  const { floating } = typed.place
  if (isMet(typed.view)) {
    return controls.filter(
      ({ view, place }) => leadsOn(view) && place.floating === floating && !isMet(view)
    )
  }
  const [over] = touchedAt(middleOf(typed.view.frame))
  if (!over || placeOf.get(over.tag)?.floating === floating) return []
  return controls.filter(({ view, place }) => {
    const { y } = middleOf(view.frame)
    return place.floating !== floating && y > keyboardTop() && y < WINDOW.height
  })
}

const holds = ({ x, y, width, height }: Frame, point: { x: number; y: number }) =>
  point.x > x && point.y > y && point.x < x + width && point.y < y + height

/** What a finger meets in place of it, if that belongs to the same screen. */
function coverOf({ view, place }: Item, placeOf: Map<number, Place>) {
  const point = middleOf(view.frame)
  if (!holds(place.sight, point) || point.y >= keyboardTop()) return
  const met = touchedAt(point)
  if (!met[0] || met.some(({ tag }) => tag === view.tag)) return
  const { layer, floating, scrollers } = placeOf.get(met[0].tag) ?? {}
  // What scrolls passes under what stays.
  if (place.moves && String(scrollers) !== String(place.scrollers)) return
  return layer === place.layer && floating === place.floating ? met[0] : undefined
}

/** Whether the phone's own bar lies over its end, however far one scrolls. */
const isUnderBar = ({ view: { frame }, place }: Item) =>
  INSETS.bottom > 0 &&
  keyboardTop() === WINDOW.height &&
  frame.y - place.rest < WINDOW.height &&
  frame.y + frame.height - place.rest > WINDOW.height - INSETS.bottom + ROUNDING

/** Texts of one screen that nothing moves apart. */
const liesOver = (one: Item, other: Item) => {
  const { width, height } = overlap(one.view.frame, other.view.frame)
  const isSame = (key: 'floating' | 'layer') => one.place[key] === other.place[key]
  const scrolls = String(one.place.scrollers) === String(other.place.scrollers)
  return width > 2 && height > LEADING && isSame('floating') && isSame('layer') && scrolls
}
/** In points: the room above and below the letters of a line. */
const LEADING = 6

function isFloating(view: Seen) {
  const { position, zIndex } = view.props
  const isFull = view.frame.height >= WINDOW.height
  return !!layerOf(view as never) || (position === 'absolute' && (zIndex > 0 || isFull))
}

/** What pictures need beside the views. */
commands.display = () => ({ keyboardTop: keyboardTop(), fontScale: WINDOW.fontScale })

commands.flaws = () => {
  const flaws: string[] = []
  const controls: Item[] = []
  const texts: Item[] = []
  const placeOf = new Map<number, Place>()
  /** Nobody knows the colours of these. */
  const pictures: Frame[] = []
  const window = { x: 0, y: 0, ...WINDOW }

  function inspect(view: Seen, around: Place) {
    const { kind, props, frame, children } = view
    // What lies over everything isn't cut by what React has it in.
    const place = layerOf(view as never) ? { ...around, reach: window, scrollers: [] } : around
    const { reach } = place
    placeOf.set(view.tag, place)
    if (/Image/.test(kind) && frame.width > WINDOW.width / 2) pictures.push(frame)
    // What is kept from screen readers is a copy, or not meant for everybody.
    if (props.accessibilityElementsHidden) return
    if (props.importantForAccessibility === 'no-hide-descendants') return
    const seen = overlap(frame, reach)
    if (/^RCTText$|TextInput/.test(kind)) {
      if (growsTooFar(props)) flaws.push(`A text grows without a limit: ${nameOf(view)}`)
      if (!props.color || !props.fontFamily)
        flaws.push(`The phone chooses the look of ${nameOf(view)}`)
    }
    if (kind === 'RCTText' && textOf(view).trim()) {
      const cut =
        cutOf(view) ?? (seen.width < frame.width - ROUNDING ? 'leaves its place' : undefined)
      if (cut) flaws.push(`A text ${cut}: "${textOf(view)}"`)
      const isOnPicture = pictures.some((picture) => overlap(picture, frame).height > 0)
      if (!isOnPicture && contrast(props.color, place.background) < FAINTEST) {
        flaws.push(`A text can't be told from what is behind it: "${textOf(view)}"`)
      }
      texts.push({ view, place })
      return
    }
    if (cutsNumber(view)) flaws.push(`A number is cut: "${props.text}"`)
    if (neverBreaks(view)) flaws.push(`A row never breaks: "${textOf(view)}"`)
    const end = place.scrollers.length > 0 ? place.sight : frame
    if (frame.y >= INSETS.top && isRoomForBar('top', view, place.isOnCard)) {
      flaws.push(`Room for the phone's top edge is left twice: ${nameOf(view)}`)
    }
    if (end.y + end.height <= WINDOW.height - INSETS.bottom && isRoomForBar('bottom', view)) {
      flaws.push(`Room for the phone's bottom edge is left twice: ${nameOf(view)}`)
    }
    if (props.onClick && props.pointerEvents !== 'box-none') {
      controls.push({ view, place })
      const { top = 0, right = 0, bottom = 0, left = 0 } = props.hitSlop ?? {}
      const width = Math.round(frame.width + left + right)
      const height = Math.round(frame.height + top + bottom)
      if (Math.min(width, height) < fingerFor(kind)) {
        flaws.push(`Too small for a finger: ${nameOf(view)}, ${width} × ${height}`)
      }
      if (seen.width < frame.width / 2 || seen.height < frame.height / 2) {
        flaws.push(`Out of reach: ${nameOf(view)}, ${JSON.stringify(frame)}`)
      }
    }
    const inner = {
      ...place,
      isOnCard: place.isOnCard || kind === 'RNSModalScreen',
      floating: isFloating(view) ? view.tag : place.floating,
      controls: props.onClick ? [...place.controls, view.tag] : place.controls,
      layer: layerOf(view as never) || kind === 'RNSScreen' ? view.tag : place.layer,
      background: props.backgroundColor || place.background,
    }
    if (canScroll(view as never)) {
      inner.scrollers = [...place.scrollers, view.tag]
      // All that it holds can be brought in sight.
      const content = children.at(-1)!.frame
      inner.reach = content
      inner.sight = common(place.sight, frame)
      inner.moves ||= content.height > frame.height
      inner.rest += Math.max(0, content.y + content.height - frame.y - frame.height)
    } else if (props.overflow === 'hidden') inner.reach = common(reach, frame)
    for (const child of children) inspect(child, inner)
  }

  const place: Place = {
    reach: window,
    sight: window,
    rest: 0,
    moves: false,
    scrollers: [],
    controls: [],
    isOnCard: false,
    background: WHITE,
  }
  for (const root of screen.roots.flatMap((view) => see(view))) inspect(root, place)

  // What fills the window is meant to lie behind the rest.
  const inFront = controls.filter(({ view }) => view.frame.height < WINDOW.height)
  for (const { view } of hiddenWhileTyping(inFront, placeOf)) {
    flaws.push(`Out of sight while one types: ${nameOf(view)}`)
  }
  for (const item of [...texts, ...inFront]) {
    if (isUnderBar(item)) flaws.push(`Under the phone's own bar: ${nameOf(item.view)}`)
  }
  for (const control of inFront) {
    const cover = coverOf(control, placeOf)
    if (cover) flaws.push(`Covered: ${nameOf(control.view)}, by a ${cover.kind}`)
  }
  for (const [index, one] of texts.entries()) {
    for (const other of texts.slice(index + 1)) {
      if (liesOver(one, other)) {
        flaws.push(`One text lies over the other: ${nameOf(one.view)}, ${nameOf(other.view)}`)
      }
    }
  }
  for (const [index, one] of controls.entries()) {
    for (const other of controls.slice(index + 1)) {
      if (other.place.controls.includes(one.view.tag)) continue
      if (one.place.floating !== other.place.floating) continue
      // What scrolls passes under what stays.
      if (String(one.place.scrollers) !== String(other.place.scrollers)) continue
      const { width, height } = overlap(coreOf(one.view), other.view.frame)
      if (width > 0 && height > 0) {
        flaws.push(`One lies over the other: ${nameOf(one.view)}, ${nameOf(other.view)}`)
      }
    }
  }
  return flaws
}
