/*
 * Asks canShare about the very data at hand, so a browser that shares texts but no files can open
 * its sheet for one and fall back for the other. Both go through openSheet, which makes a closed
 * sheet a result and throws other failures on.
 */
import type { ShareResult } from './share'

async function openSheet(data: ShareData): Promise<ShareResult> {
  try {
    await navigator.share(data)
    return { action: 'sharedAction' }
  } catch (error) {
    if ((error as Error).name === 'AbortError') return { action: 'dismissedAction' }
    throw error
  }
}

/** Browsers without a share sheet copy the text and download the picture. */
export const share: typeof import('./share').share = {
  async text(text) {
    if (navigator.canShare?.({ text })) return openSheet({ text })
    await navigator.clipboard.writeText(text)
    return { action: 'copied' }
  },

  async picture(base64Png, fileName) {
    // atob gives one character for each byte, so the character codes are the picture's bytes.
    const bytes = Uint8Array.from(atob(base64Png), (character) => character.charCodeAt(0))
    const files = [new File([bytes], fileName, { type: 'image/png' })]
    if (navigator.canShare?.({ files })) return void (await openSheet({ files }))
    const link = document.createElement('a')
    link.href = `data:image/png;base64,${base64Png}`
    link.download = fileName
    link.click()
  },
}
