// Draws native views as HTML: each at its place, as the phone's own classes would.
import { type Css, colourOf, element, numberOf, SIDES, textNode } from './markup'
import { fieldOf, fontOf, paragraphOf, type TextSize } from './texts'
import type { Sight } from './types'
import { drawingOf } from './vectors'

/** What the views' properties don't tell. */
export interface Look extends TextSize {
  addressOf: (uri: string) => string
}

type Props = Sight['props']

const CORNERS = ['TopLeft', 'TopRight', 'BottomLeft', 'BottomRight'] as const

/** Turned and scaled views. Where a shift leads, their frames tell already. */
function turnOf(transform: unknown) {
  if (!Array.isArray(transform)) return undefined
  const steps = transform.flatMap((step: Record<string, unknown>) =>
    Object.entries(step).filter(([name]) => /^(rotate|scale|skew)/.test(name))
  )
  const written = steps.map(([name, value]) =>
    typeof value === 'number' && !name.startsWith('scale')
      ? `${name}(${value}rad)`
      : `${name}(${value})`
  )
  return written.join(' ') || undefined
}

function boxOf({ kind, props, frame }: Sight, parent: Sight['frame']): Css {
  const css: Css = {
    position: 'absolute',
    'box-sizing': 'border-box',
    left: frame.x - parent.x,
    top: frame.y - parent.y,
    width: frame.width,
    height: frame.height,
    // Native views make layers of their own, and order only their siblings.
    'z-index': String(props.zIndex ?? 0),
    background: colourOf(props.backgroundColor),
    opacity: props.opacity == null ? undefined : String(props.opacity),
    transform: turnOf(props.transform),
    overflow: props.overflow === 'hidden' || kind.includes('ScrollView') ? 'hidden' : undefined,
    'border-radius': CORNERS.map((corner) => {
      const radius = props[`border${corner}Radius`] ?? props.borderRadius ?? 0
      return typeof radius === 'number' ? `${radius}px` : radius
    }).join(' '),
  }
  const [topLeft, topRight, bottomLeft, bottomRight] = String(css['border-radius']).split(' ')
  css['border-radius'] = [topLeft, topRight, bottomRight, bottomLeft].join(' ')
  if (props.shadowOpacity) {
    const { width = 0, height = 0 } = (props.shadowOffset ?? {}) as Partial<Sight['frame']>
    const shadow = `${width}px ${height}px ${props.shadowRadius ?? 0}px ${colourOf(props.shadowColor)}`
    // Without a background its content throws the shadow.
    if (props.backgroundColor) css['box-shadow'] = shadow
    else css.filter = `drop-shadow(${shadow})`
  }
  return css
}

/** Lies over the view's background, so that the children's places needn't allow for it. */
function borderOf({ props }: Sight) {
  const css: Css = {
    position: 'absolute',
    inset: '0',
    'border-radius': 'inherit',
    'pointer-events': 'none',
  }
  const isThere = SIDES.filter((side) => {
    const width = numberOf(props[`border${side}Width`] ?? props.borderWidth)
    if (!width) return false
    const colour = colourOf(props[`border${side}Color`] ?? props.borderColor) ?? '#000'
    css[`border-${side.toLowerCase()}`] = `${width}px ${props.borderStyle ?? 'solid'} ${colour}`
    return true
  })
  return isThere.length > 0 ? element('div', { css }) : ''
}

const FITS: Record<string, string> = { stretch: '100% 100%', fill: '100% 100%', center: 'auto' }

function imageCss(props: Props, addressOf: Look['addressOf']): Css {
  const [source] = [props.source ?? props.src].flat() as ({ uri?: string } | string | undefined)[]
  const uri = typeof source === 'object' ? source?.uri : source
  const fit = String(props.contentFit ?? props.resizeMode ?? 'cover')
  const image = uri ? `url("${addressOf(uri)}")` : undefined
  const tint = colourOf(props.tintColor)
  const place = `center / ${FITS[fit] ?? fit} no-repeat`
  return tint
    ? { background: tint, mask: `${image} ${place}` }
    : { background: image && `${image} ${place}` }
}

/** From top to bottom, unless its ends say otherwise. */
function gradientOf(props: Props, { width, height }: Sight['frame']) {
  const [startX, startY] = (props.startPoint ?? [0.5, 0]) as [number, number]
  const [endX, endY] = (props.endPoint ?? [0.5, 1]) as [number, number]
  const angle = Math.atan2((endX - startX) * width, (startY - endY) * height)
  const places = props.locations as number[] | undefined
  const stops = (props.colors as number[]).map((colour, index) =>
    places ? `${colourOf(colour)} ${places[index]! * 100}%` : colourOf(colour)
  )
  return `linear-gradient(${angle}rad, ${stops.join(', ')})`
}

/** The platforms' names of a turning wheel. */
export const SPINNER = /ActivityIndicator|AndroidProgressBar/

/** What native code draws inside a view of its own. */
function ownLook({ kind, props, frame }: Sight): Css {
  if (kind.includes('Switch')) {
    const isOn = props.value ?? props.on
    const colour = isOn ? (props.onTintColor ?? props.trackTintColor) : props.tintColor
    const [middle, radius] = [frame.height / 2, frame.height / 2 - 3]
    const place = isOn ? frame.width - middle : middle
    const knob = `radial-gradient(circle at ${place}px 50%, #fff ${radius}px, transparent ${radius + 1}px)`
    return {
      'border-radius': 16,
      background: `${knob}, ${colourOf(colour) ?? (isOn ? '#34c759' : '#ddd')}`,
    }
  }
  if (SPINNER.test(kind)) {
    const colour = colourOf(props.color) ?? '#999'
    return {
      'border-radius': '50%',
      border: `3px solid ${colour}`,
      'border-top-color': 'transparent',
    }
  }
  if (kind.includes('LinearGradient')) return { background: gradientOf(props, frame) }
  if (kind.includes('Camera')) return { background: '#333' }
  return {}
}

/** The title that a header writes by itself, unless the app has put a view there. */
function titleOf({ props, children }: Sight, platform: Look['platform']) {
  const places = platform === 'android' ? ['left', 'center'] : ['center']
  if (!props.title || children.some((child) => places.includes(child.props.type as string)))
    return ''
  const { titleFontFamily: fontFamily, titleFontSize: fontSize, titleColor: color } = props
  const place: Css = { position: 'absolute', bottom: 0, width: '100%', 'text-align': 'center' }
  const font = fontOf({ fontFamily, fontSize, color }, { platform, fontScale: 1 })
  const css = { ...place, ...font, 'line-height': 44 }
  return element('div', { css }, textNode(props.title))
}

/** A view with all that lies in it, placed within its parent. */
export function viewOf(view: Sight, parent: Sight['frame'], look: Look): string {
  const { kind, props, frame, children } = view
  const css = { ...boxOf(view, parent), ...ownLook(view) }
  if (kind.includes('Image')) Object.assign(css, imageCss(props, look.addressOf))
  if (kind.startsWith('RNSVGSvgView')) return element('div', { css }, drawingOf(view))
  if (kind.includes('TextInput'))
    return element('div', { css }, fieldOf(view, look), borderOf(view))
  const inside = children
    .filter((child) => !/^RCT(RawText|VirtualText)$/.test(child.kind))
    .map((child) => viewOf(child, frame, look))
  if (kind === 'RCTText') inside.unshift(paragraphOf(view, look))
  if (kind === 'RNSScreenStackHeaderConfig') inside.unshift(titleOf(view, look.platform))
  return element('div', { css }, ...inside, borderOf(view))
}

const isLayer = ({ kind }: Sight) => /^(RCTModalHostView|RNSFullWindowOverlay)$/.test(kind)

/** Dialogs and the like lie over everything, wherever React has them: they come last. */
export function liftLayers(roots: Sight[]) {
  const layers = [...roots]
  const withoutLayers = (view: Sight): Sight => {
    layers.push(...view.children.filter(isLayer))
    const children = view.children.filter((child) => !isLayer(child)).map(withoutLayers)
    return { ...view, children }
  }
  // The list grows on the way, by layers that may have some of their own.
  for (let index = 0; index < layers.length; index++) layers[index] = withoutLayers(layers[index]!)
  return layers
}
