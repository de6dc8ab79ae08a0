/** Whether the text is an http or https address, and nothing that a browser would read as another. */
export function isWebAddress(text: string): boolean {
  if (!/^https?:\/\//i.test(text)) return false
  try {
    return !!new URL(text).hostname
  } catch {
    return false
  }
}
