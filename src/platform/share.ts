import * as FileSystem from 'expo-file-system/legacy'
import { shareAsync } from 'expo-sharing'
import { Share } from 'react-native'

export interface ShareResult {
  /** "copied" where there is no share sheet: the text is on the clipboard, and the user must be told. */
  action: 'sharedAction' | 'dismissedAction' | 'copied'
  activityType?: string | null
}

/** The system's share sheet. Closing it is no failure. */
export const share = {
  text: (message: string): Promise<ShareResult> => Share.share({ message }),

  async picture(base64Png: string, fileName: string): Promise<void> {
    const file = `${FileSystem.documentDirectory}${fileName}`
    await FileSystem.writeAsStringAsync(file, base64Png, { encoding: 'base64' })
    await shareAsync(file, { mimeType: 'image/png', UTI: 'public.png' })
  },
}
