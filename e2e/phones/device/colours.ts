/** Native code gets colours as numbers: alpha, red, green and blue, a byte each. */
const bytesOf = (colour: number) => [24, 16, 8, 0].map((shift) => ((colour >>> shift) & 255) / 255)

function luminanceOf(colour: number, behind = 1) {
  const [alpha = 1, ...rgb] = bytesOf(colour)
  const [red = 0, green = 0, blue = 0] = rgb.map((byte) =>
    byte <= 0.04 ? byte / 12.92 : ((byte + 0.055) / 1.055) ** 2.4
  )
  return alpha * (0.2126 * red + 0.7152 * green + 0.0722 * blue) + (1 - alpha) * behind
}

/** From 1, the same, to 21, black on white. What is no plain colour counts as black on white. */
export function contrast(colour: unknown, background: unknown) {
  if (typeof colour !== 'number' || typeof background !== 'number') return 21
  const behind = luminanceOf(background)
  const [dark = 0, light = 0] = [luminanceOf(colour, behind), behind].sort((a, b) => a - b)
  return (light + 0.05) / (dark + 0.05)
}
