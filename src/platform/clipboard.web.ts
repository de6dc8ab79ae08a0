import type { clipboard as phoneClipboard } from 'src/platform/clipboard'

/** Browsers ask the user before the first read, so only a tap on "paste" may cause it. */
async function mayRead(): Promise<boolean> {
  try {
    const name = 'clipboard-read' as PermissionName
    const { state } = await navigator.permissions.query({ name })
    return state === 'granted' && document.hasFocus()
  } catch {
    return false // a browser that doesn't know this permission
  }
}

const read = () => navigator.clipboard.readText()
const peek = async () => ((await mayRead()) ? read() : '')

export const clipboard: typeof phoneClipboard = {
  hasText: async () => !!(await peek()),
  read,
  peek,
  write: (text) => navigator.clipboard.writeText(text),
}
