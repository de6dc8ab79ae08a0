// The drawings of react-native-svg, whose native views are close to SVG's own elements.
import { colourOf, element, textNode } from './markup'
import type { Sight } from './types'

const NAMES: Record<string, string> = {
  RNSVGDefs: 'defs',
  RNSVGClipPath: 'clipPath',
  RNSVGLinearGradient: 'linearGradient',
  RNSVGRadialGradient: 'radialGradient',
  RNSVGMask: 'mask',
  RNSVGUse: 'use',
  RNSVGPath: 'path',
  RNSVGCircle: 'circle',
  RNSVGEllipse: 'ellipse',
  RNSVGRect: 'rect',
  RNSVGLine: 'line',
  RNSVGText: 'text',
  RNSVGTSpan: 'tspan',
}
const PLACES = [
  'd',
  'cx',
  'cy',
  'r',
  'x',
  'y',
  'width',
  'height',
  'x1',
  'y1',
  'x2',
  'y2',
  'rx',
  'ry',
]
const CAPS = ['butt', 'round', 'square']
const JOINS = ['miter', 'round', 'bevel']

function shape({ kind, props, children }: Sight, drawing: number): string {
  // Names hold within one drawing, but a page has many.
  const idOf = (own: unknown) => (own ? `${drawing}-${own}` : undefined)
  const linkTo = (own: unknown) => (own ? `url(#${idOf(own)})` : undefined)
  /** A colour, a gradient by its name, or the drawing's own colour. */
  const brushOf = (brush: unknown) => {
    if (brush == null) return 'none'
    if (typeof brush !== 'object') return colourOf(brush)
    const { type, payload, brushRef } = brush as Record<string, unknown>
    return [colourOf(payload), linkTo(brushRef), 'currentColor'][type as number] ?? 'none'
  }
  const name = NAMES[kind] ?? 'g'
  const isGradient = name.endsWith('Gradient')
  // What the app hasn't set is inherited.
  const set = (key: string, value: unknown) =>
    (props.propList as string[] | undefined)?.includes(key) ? value : undefined
  const stops: string[] = []
  const gradient = (isGradient && (props.gradient as number[])) || []
  for (let index = 0; index < gradient.length; index += 2) {
    const colour = colourOf(gradient[index + 1])
    stops.push(element('stop', { offset: gradient[index], 'stop-color': colour }))
  }
  const matrix = props.matrix && `matrix(${(props.matrix as number[]).join(' ')})`
  return element(
    name,
    {
      ...Object.fromEntries(PLACES.map((key) => [key, props[key]])),
      id: idOf(props.name),
      fill: set('fill', brushOf(props.fill)),
      'fill-opacity': set('fillOpacity', props.fillOpacity),
      'fill-rule': set('fillRule', props.fillRule ? 'nonzero' : 'evenodd'),
      stroke: set('stroke', brushOf(props.stroke)),
      'stroke-width': set('strokeWidth', props.strokeWidth),
      'stroke-linecap': set('strokeLinecap', CAPS[props.strokeLinecap as number]),
      'stroke-linejoin': set('strokeLinejoin', JOINS[props.strokeLinejoin as number]),
      'stroke-dasharray': (props.strokeDasharray as string[] | undefined)?.join(' '),
      opacity: props.opacity,
      [isGradient ? 'gradientTransform' : 'transform']: matrix || undefined,
      gradientUnits: isGradient && props.gradientUnits ? 'userSpaceOnUse' : undefined,
      'clip-path': linkTo(props.clipPath),
      mask: linkTo(props.mask),
      href: props.href && `#${idOf(props.href)}`,
    },
    ...stops,
    textNode(props.content ?? ''),
    ...children.map((child) => shape(child, drawing))
  )
}

export function drawingOf({ tag, props, frame, children }: Sight) {
  const { minX = 0, minY = 0, vbWidth, vbHeight, align, meetOrSlice } = props
  return element(
    'svg',
    {
      width: frame.width,
      height: frame.height,
      viewBox: vbWidth ? `${minX} ${minY} ${vbWidth} ${vbHeight}` : undefined,
      preserveAspectRatio: align && `${align}${meetOrSlice === 1 ? ' slice' : ''}`,
      css: { display: 'block', color: colourOf(props.color) ?? '#000' },
    },
    ...children.map((child) => shape(child, tag))
  )
}
