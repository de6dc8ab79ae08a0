import * as Clipboard from 'expo-clipboard'

export const clipboard = {
  /** Doesn't look at the text, so the phone doesn't tell the user that somebody did. */
  hasText: (): Promise<boolean> => Clipboard.hasStringAsync(),
  read: (): Promise<string> => Clipboard.getStringAsync(),
  /** For looking at the clipboard again and again: gives nothing where a read would ask the user first. */
  peek: (): Promise<string> => Clipboard.getStringAsync(),
  write: async (text: string): Promise<void> => {
    await Clipboard.setStringAsync(text)
  },
}
