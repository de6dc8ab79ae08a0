// Writes HTML, and reads the values that React Native hands to native views.

export type Css = Record<string, string | number | undefined>

/** A number among the styles is a length in points. */
const styleOf = (css: Css) =>
  Object.entries(css)
    .filter(([, value]) => value !== undefined)
    .map(([name, value]) => `${name}:${typeof value === 'number' ? `${value}px` : value}`)
    .join(';')

const escaped = (text: unknown) =>
  String(text).replace(/[&<>"]/g, (character) => `&#${character.charCodeAt(0)};`)

export const textNode = escaped

export function element(
  name: string,
  { css = {}, ...attributes }: Record<string, unknown> & { css?: Css },
  ...children: string[]
) {
  const written = Object.entries({ ...attributes, style: styleOf(css) || undefined })
    .filter(([, value]) => value != null)
    .map(([key, value]) => ` ${key}="${escaped(value)}"`)
  return `<${name}${written.join('')}>${children.join('')}</${name}>`
}

export const SIDES = ['Top', 'Right', 'Bottom', 'Left'] as const
export const numberOf = (value: unknown) => (typeof value === 'number' ? value : undefined)

/** Native code gets colours as numbers: alpha, red, green and blue, a byte each. */
export function colourOf(value: unknown) {
  if (typeof value !== 'number') return value as string | undefined
  const [alpha, red, green, blue] = [24, 16, 8, 0].map((shift) => (value >>> shift) & 255)
  return `rgba(${red},${green},${blue},${alpha! / 255})`
}
