/**
 * Sizes of texts are in rem (see metro.config.js), so they follow the size that the user set in the
 * browser; here at most twice the usual 16 pixels.
 */
export const capTextScaling: typeof import('./textScaling').capTextScaling = () => {
  const style = document.createElement('style')
  style.textContent = 'html{font-size:min(100%,32px)}'
  document.head.append(style)
}

export const textWidth: typeof import('./textScaling').textWidth = (points) =>
  `${points / 16}rem` as ReturnType<typeof import('./textScaling').textWidth>
